// The hall's list of members, ten to a page.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/GuildRules.h"

class AssociationMember : public Screen<AssociationMember> {
public:
    static void describe(Spec&);

private:
    void refresh();
    void turn(int by);
    bool listed(const STRUCT_NS_FAMILY_ASK_FAMILYER_LIST&);
    bool worshipped(const STRUCT_NS_FAMILY_FANS&);

    Pages pages_{guilds::listPage};
    BIND(NewScrollViewV2, scrollview)
    BIND(Label, Page)
    BIND(MenuItem, PageUp, PageDown)
};

void showHallMembers();    // as by a tap on their tab
