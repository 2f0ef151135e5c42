// The hall of the player's guild: its home with all entries, and on a second tab its members.
#include "Classes/GameMain/Guild/Hall/AssociationMember.h"
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/Hall/entries.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/GuildDots.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/services/QQGroupData.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Page.h"

#include "protocol/guildcampaign.h"

#include <deque>

// The guild's chat group outside of the game. It shows once something is known of it.
class AssociationChatGroup : public Screen<AssociationChatGroup> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBindGroup", &Self::bind, "miBindGroup")
            .hear(chatGroupChanged, &Self::show)
            .hear(unbindAnswered, &Self::endWaiting);
    }

private:
    // Called by the chatGroupChanged broadcast with the new status.
    void show(int status);
    void bind() {}    // groups are bound in the other app
    void endWaiting() { mainScene().hideWaittingLayer(); }

    BIND(Node, all, nodeGroupMenu, lblNoGroup, lblBindGroup, lblUnbindGroup, lblJoin)
    BIND(Label, lblGroupName)
};
SCREEN(AssociationChatGroup)

class AssociationMain : public Screen<AssociationMain> {
public:
    static void describe(Spec& s) {
        for (int i = 0; const HallEntry& entry : hallEntries()) {
            // The running number is what enter() gets back as its index. The constructor and
            // showGates() walk the same entries in the same order, so that order must not change
            // while the screen lives.
            s.click(entry.selector, &Self::enter, {}, i++);
            if (entry.dot.name) s.dot(entry.dot.name, entry.dot.holds);
        }
    }
    AssociationMain() {
        for (const HallEntry& entry : hallEntries()) gateNotes.emplace_back(*this, entry.gate.note);
    }
    void show();

private:
    void loaded() override;
    void showGates();
    void showWar();
    void enter(int entry) { hallEntries()[size_t(entry)].tap(); }

    Gauge expBar_;
    // Adding to the end of a deque leaves the labels already bound where they are; a vector would
    // have to move them as it grows.
    std::deque<Bound<Label>> gateNotes;    // one for each entry
    BIND(GuildFlag, flag)
    BIND(Label, associationName, number, exp, publish, leftDay, gradeOpen)
    BIND(Sprite, cdProgressSprite)
    BIND(Node, leftDayBG, bubble_worship)
    BIND(MenuItem, manage, gongfeng, shengshoutiaozhan, juntuanzhan)
};
SCREEN(AssociationMain)

class AssociationMainLayer : public Screen<AssociationMainLayer> {
public:
    enum Tab { Home, Members };
    static void describe(Spec& s) {
        s.click("homeBtn", &Self::choose, {}, Home)
            .click("memberBtn", &Self::choose, {}, Members)
            .click("helpClick", &Self::helpClick)
            .click("closeBtn", &Self::closeClick);
    }
    // Just switches the view, while choose() also asks the server for the tab's data. Code that
    // has fresh data, or asks for it itself, takes this one.
    void showTab(int tab);
    void choose(int tab);

    BIND(AssociationMain, mainccb)

private:
    void helpClick() { mainScene().enterAssociationHelp(); }
    void closeClick() { mainScene().enterMainPage(); }

    BIND(MenuBiaoQian, towerTypeBiaoqian)
    BIND(AssociationMember, memberccb)
};
SCREEN(AssociationMainLayer)

bool isHallShown() { return shownScreen<AssociationMainLayer>(); }

// Draws the home tab from stored data and sends nothing. One caller asks for the data right after,
// the other has just received it.
void GameMainScene::enterAssociationMainNoRefresh() {
    if (auto* s = page<AssociationMainLayer>()) {
        s->setVisible(true);
        s->showTab(AssociationMainLayer::Home);
        s->mainccb->show();
        setCurrentLayerState(Page::GuildHall);
    }
}

// Goes through choose(), so the member list is asked for again. Does nothing if the hall isn't
// shown.
void showHallMembers() {
    if (auto* hall = shownScreen<AssociationMainLayer>()) hall->choose(AssociationMainLayer::Members);
}

void AssociationMain::loaded() {
    expBar_ = gauge(*cdProgressSprite, Grow::Right);
    bob(*bubble_worship);
}

// ---- How it draws itself

void AssociationMainLayer::showTab(int tab) {
    towerTypeBiaoqian->defaultSelect(tab, false);
    mainccb->setVisible(tab == Home);
    memberccb->setVisible(tab == Members);
}

void AssociationMain::show() {
    // Dots and gates don't depend on the guild's level row, so they are up to date even if the
    // return below is taken.
    refreshDots();
    showGates();
    const CSFamilyData& guild = role<RoleGuild>().guild;
    const FamilyTableData* level = flag->show(guild.common.flagWord, guild.common.exp);
    if (!level) return;
    showGuildExp(expBar_, *exp);
    associationName->setString(guild.common.name);
    number->setString("%d/%d", guild.common.memberCount, level->memberLimit);
    publish->setString(guild.notice);
    // Members without an officer's post see the button but can't tap it.
    manage->setEnabled(guilds::isOfficer(ownPost()));
    showWar();
}

void AssociationMain::showGates() {
    for (size_t i = 0; const HallEntry& entry : hallEntries()) {
        // The notes were bound in the order of the entries, so the number moves on for open
        // entries too.
        Label& note = *gateNotes[i++];
        note.setVisible(!entry.isOpen());
        if (!entry.isOpen()) note.setString(textOf("FAMILY_OPENS_AT_LEVEL", entry.gate.level()));
        // Just these two entries lose their button while shut. The button for the war is set in
        // showWar().
        if (entry.shortcut == GuildPlace::BeastWorship) gongfeng->setEnabled(entry.isOpen());
        if (entry.shortcut == GuildPlace::BeastChallenge) shengshoutiaozhan->setEnabled(entry.isOpen());
    }
}

void AssociationMain::showWar() {
    constexpr int day = 86400;
    const int wait = role<RoleGuild>().secondsToWar;
    leftDayBG->setVisible(wait > 0);
    // A day begun counts as a whole one: 3600 seconds give 0 + 1 = 1, and 90000 give 1 + 1 = 2.
    // The text is set even when the node is hidden, which does no harm.
    leftDay->setString(textOf("FAMILYER_WAR_BEGIN_LEFT_DAY", wait / day + 1));
    // The countdown comes first and the demand for a level shows once it is over, so the two are
    // never seen together.
    gradeOpen->setVisible(wait <= 0 && !guilds::mayGoToWar());
    gradeOpen->setString(textOf("FAMILY_OPENS_AT_LEVEL", guilds::levelForWar));
    // Depends on mayGoToWar() alone; a running countdown doesn't disable the button.
    juntuanzhan->setEnabled(guilds::mayGoToWar());
}

void AssociationChatGroup::show(int status) {
    enum { NoGroup = 1, NotJoined, Joined };
    // A status outside 1 to 3 hides the whole node, so what is set below doesn't matter then.
    all->setVisible(status >= NoGroup && status <= Joined);
    const bool leads = ownPost() == GuildPost::Leader, bound = status != NoGroup;
    lblNoGroup->setVisible(!bound);
    lblGroupName->setVisible(bound);
    // Who is in the group sees the name that QQGroupData holds; for the others the guild's own
    // record has to do.
    lblGroupName->setString(status == Joined ? QQGroupData::getInstance()->groupName() : ownGuild().groupName);
    // A leader has the menu in each of the three states, to bind or unbind. Others get it while a
    // group exists that they haven't joined; once in, they see the name alone.
    nodeGroupMenu->setVisible(leads || status == NotJoined);
    lblBindGroup->setVisible(leads && !bound);
    lblUnbindGroup->setVisible(leads && bound);
    lblJoin->setVisible(!leads);
}

// ---- What each tap does

void AssociationMainLayer::choose(int tab) {
    // The tab switches at once with what it last showed, and the reply fills it later.
    showTab(tab);
    if (tab == Home) mainScene().NCGetFamilyData();
    else mainScene().NCGetFamilyerList();
}

// ---- What each reply does

static void showGuild(const STRUCT_NS_FAMILY_ASK_FAMILY_DATA&) {
    broadcast(guildNewsChanged);
    auto* hall = shownScreen<AssociationMainLayer>();
    // With a guild, an open hall is redrawn, while an open guild list gives way to the hall: that
    // is how a founder or a newly accepted member gets in. Elsewhere the page stays as it is.
    if (ownGuild().guildId != 0) {
        if (hall) hall->mainccb->show();
        else if (isGuildListShown()) mainScene().enterAssociationMainNoRefresh();
    } else if (hall) {
        // Without a guild the hall can't stay open. The message is for one who was removed; who
        // has left by himself knows it.
        if (!role<RoleGuild>().leavesByChoice) toast("FAMILY_REMOVE");
        mainScene().enterMainPage();
    }
    // Sent last, when the page has already been switched.
    broadcast(guildChanged);
}

// New coins send the same broadcast as new guild data, so listeners need just one signal for both.
static void showCoins(const NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON&) { broadcast(guildNewsChanged); }
static void showNoGuild(const STRUCT_NS_FAMILY_PVE_NO_FAMILY&) {
    mainScene().hideWaittingLayer();
    toast("FAMILY_NOT_FAMILYER");
}
static const SceneRows shown{showGuild, showCoins, showNoGuild};
