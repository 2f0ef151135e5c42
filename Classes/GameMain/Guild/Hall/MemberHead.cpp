/*
 * Fills a member's head, name, level, title and the badge of his post from his data, and makes the
 * head tappable on request.
 */
#include "Classes/GameMain/Guild/Hall/MemberHead.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/GuildRules.h"
#include "Classes/public/StaticData/PlayerTables.h"

SCREEN(MemberHead)

bool MemberHead::show(const CSFamilyerData& member) {
    if (!RoleHeadTableData::getById(member.headId)) return false;
    showHeadById(*playerIcon, member.headId, member.headFrameId);
    showTitleById(*NodeTitle, member.titleId);
    PlayerName->setString(member.name);
    PlayerLv->setString("%d", member.level);
    juntuanzhang->setVisible(member.post == GuildPost::Leader);
    junshi->setVisible(member.post == GuildPost::Strategist);
    jingying->setVisible(member.post == GuildPost::Elite);
    return true;
}

void MemberHead::onTap(const Callback<>& tapped) {
    // tap() calls the stored callback unchecked, so it is set before the button is enabled.
    tapped_ = tapped;
    Icon->setEnabled(true);
}
