// The first page of a pet: its attributes, its story, and the hero who carries it.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/PetTables.h"
#include "stage/Timeline.h"

class PetInfoPage : public Screen<PetInfoPage, PetPage> {
public:
    static void describe(Spec& s) { s.click("SpeedIconClick", &Self::chooseOwner, "SpeedIcon1").timelines("plus"); }

private:
    void refresh() override;
    void chooseOwner();

    PetAttributes attributes_{*this};
    BIND(Label, petinfo)
    BIND(Sprite, heroheadIcon)
    BIND(Node, clothSign)
};
SCREEN(PetInfoPage)

void PetInfoPage::refresh() {
    // Without the pet nothing is redrawn. With it, row() is used unchecked, so each owned pet
    // needs a row in the table.
    if (!pet()) return;
    const ROLE_ITEM_INFO& info = pet()->info;
    attributes_.show(*row(), info.level);
    petinfo->setString(row()->description);

    const Hero* owner = Role::self()->getHeroByUUID(info.ownerUuid);
    // The portrait and the empty place exclude each other, and both hang on the hero being found,
    // not on the uuid alone.
    heroheadIcon->setVisible(owner);
    clothSign->setVisible(!owner);
    // There are three cases. A found owner gets his portrait, an owner's uuid without a hero is
    // reported, and only a pet that nobody carries plays "plus".
    if (owner) initItemIconWithID(*heroheadIcon, owner->info.itemId);
    else if (info.ownerUuid > 0) toast("PET_SKILL_FULING_ERRO");
    else if (stage::TimelinePlayer* timelines = stage::timelineOf(this)) timelines->run("plus");
}

void PetInfoPage::chooseOwner() {
    constexpr HeroReplaceState forPet{6};
    // The present owner goes along with the pet, so that the choice of heroes knows both.
    if (pet()) mainScene().enterFightHeroReplacePet(pet()->info.uuid, pet()->info.ownerUuid, forPet);
}
