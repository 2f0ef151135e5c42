// Three candidates for a seat. Each player stands behind one of them a day.
#include "Classes/GameMain/Pve/Bosses/bosses.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/godking.h"

namespace {

// One form for the candidates of both bosses, so that the drawing code needs no templates.
// serverId stays 0 for the demon god, whose replies give none.
struct Candidate {
    int roleId = 0, serverId = 0, headId = 0, headFrameId = 0, titleId = 0, supporters = 0;
    std::string name, guild;
};

}    // namespace

// The card of one candidate. It remembers whom it shows, because the tap has to name him in the
// request.
class MonsterSupportInfo : public Screen<MonsterSupportInfo> {
public:
    static void describe(Spec& s) { s.click("BuyBtnClick", &Self::BuyBtnClick); }
    void setData(const Candidate&, const BossSupport& chosen, bool godKing);

private:
    void BuyBtnClick();

    int roleId_ = 0, serverId_ = 0;
    bool godKing_ = false;
    BIND(Label, Name, BangName, supportNum)
    BIND(Sprite, playerIcon)
    BIND(Node, yizhichi, zhichiqian, NodeTitle1)
};
SCREEN(MonsterSupportInfo)

class MonsterSupport : public Screen<MonsterSupport, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::close)
            .reply(&Self::arrived<STRUCT_NS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA>)
            .reply(&Self::arrived<STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_RESPONSE>)
            .hear(candidateSupported, &Self::supported);
    }
    void show(const BossSupport& chosen, bool godKing);

private:
    void loaded() override;
    void updateUI();
    void close() { dismiss(); }
    template<class Reply> void arrived(const Reply&);
    void supported(const BossSupport&);

    // Empty until a reply arrives, and replaced as a whole by each reply.
    std::vector<Candidate> candidates_;
    BossSupport chosen_;
    bool godKing_ = false;
    // Three cards, fixed by the layout; candidates beyond the third would not be shown.
    BoundList<MonsterSupportInfo> support{*this, "support%d", 1, 3};
};
SCREEN(MonsterSupport)

void GameMainScene::enterMonsterSupport(int roleId, int serverId, bool crossServer) {
    if (auto* s = pop<MonsterSupport>(1, 90)) {
        s->setVisible(true);
        s->show({roleId, serverId}, crossServer);
    }
}

void MonsterSupport::loaded() {
    setOperatorState();
    // With no candidates yet, this hides all the cards until the reply comes.
    updateUI();
}

void MonsterSupport::show(const BossSupport& chosen, bool godKing) {
    // Both fields are stored before the request, since the reply holds only the candidates and
    // updateUI() needs to know whom the player has chosen.
    chosen_ = chosen;
    godKing_ = godKing;
    if (godKing)
        request(STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_REQUEST{},
                {.wait = true, .log = "SendData NCS_CROSS_SHENWANG_GET_SUPPORT_DATA Error!"});
    else
        request(STRUCT_NC_ACTIVITY_MOSHEN_GET_SUPPORT_DATA{},
                {.wait = true, .log = "SendData NCS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA Error!"});
}

// ---- How it draws itself

void MonsterSupport::updateUI() {
    for (int i = 0; i < support.size(); ++i) {
        // With two candidates the third card is hidden and keeps its old contents.
        const bool there = size_t(i) < candidates_.size();
        support[i]->setVisible(there);
        if (there) support[i]->setData(candidates_[size_t(i)], chosen_, godKing_);
    }
}

void MonsterSupportInfo::setData(const Candidate& who, const BossSupport& chosen, bool godKing) {
    roleId_ = who.roleId, serverId_ = who.serverId, godKing_ = godKing;
    Name->setString(who.name);
    BangName->setString(who.guild);
    showHeadById(*playerIcon, who.headId, who.headFrameId);
    showTitleById(*NodeTitle1, who.titleId);
    supportNum->setString("%d", who.supporters);
    // A role id of 0 means the player has supported nobody yet, so this node shows on each card
    // until he chooses, and then on none.
    zhichiqian->setVisible(chosen.roleId == 0);
    // Against the god-king the server must match too: role 7 of server 2 is not role 7 of server
    // 5. The demon god's candidates carry no server, so there the role id alone decides.
    yizhichi->setVisible(chosen.roleId == who.roleId && (!godKing || chosen.serverId == who.serverId));
}

// ---- What each tap and each reply does

void MonsterSupportInfo::BuyBtnClick() {
    // The card doesn't change here. MonsterSupport redraws all of them when it hears
    // candidateSupported.
    if (godKing_)
        request(STRUCT_NCS_CROSS_SHENWANG_SUPPORT_REQUEST{roleId_, serverId_},
                {.wait = true, .once = true, .log = "SendData NCS_CROSS_SHENWANG_SUPPORT Error!"});
    else
        request(STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT{roleId_},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_SUPPORT Error!"});
}

// The overloads hide the one difference between the two replies, so that arrived() can serve both.
static int serverIdOf(const ACTIVITY_MOSHEN_SUPPORT_ROLE_INFO&) { return 0; }
static int serverIdOf(const CROSS_SHENWANG_SUPPORT_ROLE_INFO& r) { return r.serverId; }

template<class Reply> void MonsterSupport::arrived(const Reply& r) {
    // Without this, a second reply would append its candidates to the old ones.
    candidates_.clear();
    for (const auto& c : r.candidates)
        candidates_.push_back({c.roleId, serverIdOf(c), c.headId, c.headFrameId, c.titleId, c.supportCount, c.name, c.guildName});
    updateUI();
}

void MonsterSupport::supported(const BossSupport& chosen) {
    chosen_ = chosen;
    // Only the chosen candidate gets a new number of supporters; the others keep the numbers of
    // the last reply. The match follows the same rule as the mark on the card.
    for (Candidate& c : candidates_)
        if (c.roleId == chosen.roleId && (!godKing_ || c.serverId == chosen.serverId)) c.supporters = chosen.supporters;
    // Redraws all the cards, because the choice also removes the node for supporting from the
    // others.
    updateUI();
}
