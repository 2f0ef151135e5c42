/*
 * Looks an item up in the bag by its unique id at each call, keeping no pointer; an id of 0 gives
 * null without a search.
 */
#include "Classes/public/ItemRef.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/Treasure.h"

template<class T> ItemRef<T>::ItemRef(const T* item) : uuid(item ? item->info.uuid : 0) {}
template<class T> T* ItemRef<T>::get() const { return uuid ? Role::self()->bag.find<T>(uuid) : nullptr; }

// The bodies above are visible only in this source, so a new kind of item needs its own line here
// to link.
template class ItemRef<Equip>;
template class ItemRef<Flag>;
template class ItemRef<Hero>;
template class ItemRef<Item>;
template class ItemRef<Pet>;
template class ItemRef<ShenBing>;
template class ItemRef<Treasure>;
