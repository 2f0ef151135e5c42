// For a player without a guild: the list of those that he may join, and the form that founds one.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/Page.h"
#include "base/Utf8.h"

// Choosing the join tab sends a request. The reply's chunks pile up in the role's guildList until
// an empty one ends them, and then the list screen copies what passes its filter into found_ and
// draws one page of rows from it. Applying and founding check what they can on the spot and leave
// the rest to the server. The reply handlers come in two sorts: one changes RoleGuild, the other
// redraws from it, so the first has to run before the second. Rows and pages hold no guild data of
// their own beyond the last drawing.
class AssociationInfo : public Screen<AssociationInfo> {
public:
    static void describe(Spec& s) { s.click("applyBtn", &Self::applyBtn, "applyButton"); }
    void show(const CSFamilyCommon&);

private:
    void applyBtn();

    // Both values are kept from the last show(), because the tap comes later and has no guild at
    // hand.
    int64_t guildId_ = 0;
    int joinLevel_ = 0;
    BIND(GuildFlag, associationFlag)
    BIND(Label, Name, lvneed, members)
    BIND(Node, applyButton, yishenqing)
};
SCREEN(AssociationInfo)

class AssociationEnter : public Screen<AssociationEnter> {
public:
    static void describe(Spec& s) {
        s.click("searchBtn", &Self::search).click("PageUpClick", &Self::turn, {}, -1).click("PageDownClick", &Self::turn, {}, 1);
    }
    void show();
    // With true the player stays on his page, as when one guild has vanished; with false the pages
    // are opened anew, as after a search or a fresh list.
    void filter(bool keepPage);
    // Redraws the current page from found_ without filtering again. That is enough when a page is
    // turned or a row's mark changes.
    void refresh();

private:
    void loaded() override;
    void search();
    void turn(int by);

    // A filtered copy of the role's guildList. A change in that list shows up here after the next
    // filter(), not before.
    std::vector<CSFamilyCommon> found_;
    Pages pages_{guilds::listPage};
    // Made in loaded(); show(), filter() and search() all read it and need that to have happened.
    Ref<NewEditBox> searchBox_;
    // The last node below is bound by hand under another member name, since "not" is a reserved
    // word in C++ and can't name a member.
    BIND(NewScrollViewV2, scrollview)
    BIND(Node, shurukuang)
    BIND(Label, Page)
    BIND(MenuItem, PageUp, PageDown)
    Bound<Node> nothing{*this, "not"};
};
SCREEN(AssociationEnter)

class AssociationCreat : public Screen<AssociationCreat> {
public:
    static void describe(Spec& s) { s.click("chuangjianBtn", &Self::found); }
    void show();

private:
    void loaded() override;
    // Serves two purposes: it clears a field when typing begins, and it throws away a text that
    // the checks refuse.
    void empty(stage::EditBox* box) { box->setString(""); }
    void nameTyped(stage::EditBox*);
    void flagTyped(stage::EditBox*);
    void found();

    Ref<NewEditBox> name_, flagWord_;
    BIND(GuildFlag, flagIcon)
    BIND(Label, goldNumber)
    BIND(Node, shurukuangName, shurukuangFlag)
};
SCREEN(AssociationCreat)

class AssociationLayer : public Screen<AssociationLayer> {
public:
    // The values are also the tab numbers handed to enterMenu, so their order has to follow the
    // menu's.
    enum Tab { Join, Found };
    static void describe(Spec& s) {
        s.click("enterBtn", &Self::choose, {}, Join).click("creatBtn", &Self::choose, {}, Found);
        s.click("closeBtnClick", &Self::closeBtn);
    }
    void choose(int tab);

    BIND(AssociationEnter, enterccb)

private:
    void closeBtn() { mainScene().enterMainPage(); }

    BIND(AssociationCreat, creatccb)
    BIND(MenuBiaoQian, enterMenu)
};
SCREEN(AssociationLayer)

AssociationLayer* GameMainScene::getAssociationLayer() { return live<AssociationLayer>(); }
// The hall's reply handler asks this, so that a player who gets a guild while he looks at the list
// is taken over into the hall.
bool isGuildListShown() { return shownScreen<AssociationLayer>(); }

void GameMainScene::enterAssociationLayer() {
    // Id 0 stands for having no guild. With one, the hall is drawn at once from what is stored,
    // and the reply to NCGetFamilyData redraws it with newer data.
    if (ownGuild().guildId != 0) {
        enterAssociationMainNoRefresh();
        NCGetFamilyData();
        runEnterActionByBlackLayer();
    } else if (auto* s = page<AssociationLayer>()) {
        s->setVisible(true);
        // This also sends the request for the list, so nothing more has to be asked here.
        s->choose(AssociationLayer::Join);
        setCurrentLayerState(Page::GuildList);
        runEnterActionByBlackLayer(RunActionTypeWithScene::ShowGuildList);
    }
}

void calls::showGuildListEntry() {
    if (auto* s = mainScene().getAssociationLayer()) s->enterccb->show();
}

void AssociationEnter::loaded() {
    searchBox_ = NewEditBox::inside(*shurukuang);
    searchBox_->setPlaceHolder(textOf("FAMILY_SEARCH_HINT"));
    // The end of typing doesn't search at once: it sets search() to run on each frame, until that
    // finds no finger down and stops itself.
    searchBox_->onEnded({this, [](Self* s, stage::EditBox*) { s->every(0, &Self::search); }});
}

void AssociationCreat::loaded() {
    name_ = NewEditBox::inside(*shurukuangName);
    flagWord_ = NewEditBox::inside(*shurukuangFlag);
    // Touching a field again empties it, so a name or flag word is typed anew and not corrected.
    name_->onBegan({this, &Self::empty});
    flagWord_->onBegan({this, &Self::empty});
    name_->onEnded({this, &Self::nameTyped});
    flagWord_->onEnded({this, &Self::flagTyped});
}

// ---- How it draws itself

void AssociationEnter::show() {
    // Must come before filter(), which reads its search text from this box.
    searchBox_->setString("");
    filter(false);
}

void AssociationEnter::filter(bool keepPage) {
    const CrashFuncTracer trace("AssociationEnter::_refresh");
    const std::string wanted = searchBox_->getString();
    // A copy, so that erasing below leaves the role's list whole for the next search.
    found_ = role<RoleGuild>().guildList;
    std::erase_if(found_, [&](const CSFamilyCommon& guild) {
        // Closed guilds drop out even if their name matches. The match may begin anywhere in the
        // name: "ago" keeps "Dragons", found at position 2.
        return guild.joinMode == JoinMode::Closed || findIgnoringCapitals(guild.name, wanted) == wanted.npos;
    });
    // Before refresh(), which takes the range of rows from pages_.
    if (!keepPage) pages_.open(*scrollview);
    refresh();
}

void AssociationEnter::refresh() {
    // The count is handed over on each drawing, because found_ may have grown or shrunk since the
    // last one. subspan wants a length, not an end: with first 20 and end 23 it yields the 3 rows
    // of a short last page.
    const size_t count = found_.size(), first = pages_.first(count);
    fillList<AssociationInfo>(*scrollview, std::span(found_).subspan(first, pages_.end(count) - first), &AssociationInfo::show);
    Page->setString(pages_.text(count));
    showArrows(pages_, count, *PageUp, *PageDown);
    // Covers both cases, a list without guilds and a search without hits.
    nothing->setVisible(found_.empty());
}

void AssociationInfo::show(const CSFamilyCommon& guild) {
    guildId_ = guild.guildId;
    joinLevel_ = guild.joinLevel;
    // The guild's level isn't in the message: the flag finds it from the exp and returns its table
    // row, which also gives the member limit. Without a row the labels and buttons keep what they
    // had.
    const FamilyTableData* level = associationFlag->show(guild.flagWord, guild.exp);
    if (!level) return;
    // Any count above 0 becomes true. The apply button and the "yishenqing" mark then exclude each
    // other.
    const bool applied = std::ranges::count(role<RoleGuild>().appliedTo, guild.guildId);
    Name->setString(guild.name);
    lvneed->setString("%d", guild.joinLevel);
    members->setString("%d/%d", guild.memberCount, level->memberLimit);
    applyButton->setVisible(!applied);
    yishenqing->setVisible(applied);
}

void AssociationCreat::show() {
    name_->setString("");
    flagWord_->setString("");
    // The sample flag is drawn apart from the text field, so clearing the field needs this call
    // beside it.
    flagIcon->showSample("");
    goldNumber->setString("%d", guilds::foundingPrice);
}

// ---- What each tap does

void AssociationLayer::choose(int tab) {
    const CrashFuncTracer trace("AssociationLayer::enterBtn");
    enterMenu->defaultSelect(tab, false);
    enterccb->setVisible(tab == Join);
    creatccb->setVisible(tab == Found);
    // The join tab isn't redrawn here; showList() does it when the last chunk is in. The founding
    // form needs no reply and is drawn at once.
    if (tab == Join) mainScene().NCGetFamilyList();
    else creatccb->show();
}

// The tap that has ended his typing comes first: the guild that he has touched must not move away under his finger. What isn't on
// his list may have been founded since it came.
void AssociationEnter::search() {
    // While a finger is down this returns without stopping the timer, so it is tried again on the
    // next frame.
    if (!stage::touches().claimers(0).empty()) return;
    // Stops the timer set at the end of typing; without it the filter and the request would repeat
    // on each frame.
    stop(&Self::search);
    filter(false);
    // The local hits are already on view. The reply leads to another filter(), which reads the box
    // again and so keeps to the search. An empty box needs no request.
    if (!searchBox_->getString().empty()) mainScene().NCGetFamilyList();
}

void AssociationEnter::turn(int by) {
    // Redraws only if the page has really changed, not at either end.
    if (pages_.turn(*scrollview, by, found_.size())) refresh();
}

// Whoever has left a guild a while ago is told how long he still has none.
static bool mustWait() {
    constexpr int minute = 60, hour = 3600;
    // Both times are seconds on the server's clock, so the clock of the device doesn't matter. A
    // wait of 5400 gives 1 hour and 5400 % 3600 / 60 = 30 minutes. A wait of 45 would give 0
    // minutes and is raised to 1. At 0 or below he may go on, and no text appears.
    const int64_t wait = role<RoleGuild>().mayJoinAt - TimeOffSetManager::getServerUTCSecond();
    if (wait >= hour) toast("FAMILY_LEAVE_TIME_HOUR_ERR", wait / hour, wait % hour / minute);
    else if (wait > 0) toast("FAMILY_LEAVE_TIME_ERR", std::max<int64_t>(wait / minute, 1));
    return wait > 0;
}

void AssociationInfo::applyBtn() {
    // mustWait() has already told him why, so a plain return is enough.
    if (mustWait()) return;
    // A level equal to the guild's demand passes. The server still has its own say, see the codes
    // in showApplied().
    if (Role::self()->GetRoleValue(RV_LEVEL) < joinLevel_) toast("FAMILY_JOIN_LEVEL_ERR");
    else mainScene().NCApplyFamily(guildId_);
}

void AssociationCreat::nameTyped(stage::EditBox* box) {
    // found() doesn't check the length again. It relies on a refused name having been emptied
    // here, so that it meets its test for an empty name.
    if (guilds::isShortName(box->getString())) return;
    toast("FAMILY_NAME_LENGTH_ERR");
    empty(box);
}

void AssociationCreat::flagTyped(stage::EditBox* box) {
    // An empty field is no mistake yet and gets no message; found() asks for the word later.
    if (!box->getString().empty() && !guilds::isFlagWord(box->getString())) {
        toast("FAMILY_FLAG_ONLY_ONE");
        empty(box);
    }
    // Read after the possible emptying, so a refused word also disappears from the sample flag.
    flagIcon->showSample(box->getString());
}

void AssociationCreat::found() {
    const std::string name = name_->getString(), word = flagWord_->getString();
    if (mustWait()) return;
    // The waiting time and the price come before the texts: who can't found a guild now isn't sent
    // to correct his name first.
    if (!holds(RV_YUANBAO, guilds::foundingPrice, "FAMILY_JINBI_BUZU")) return;
    if (name.empty()) return toast("FAMILY_NULL_NAME");
    if (word.empty()) return toast("FAMILY_NULL_FLAG");
    if (StringManager::checkStringByKey(word) && StringManager::checkStringByKey(name)) {
        mainScene().NCCreateFamily(name, word);
    } else {
        toast("ROLE_NAME_BAD_TEXT");
        // Clears both fields and the sample, even if just one of the texts was refused.
        show();
    }
}

// ---- What each reply does. The list comes in chunks, and ends with an empty one.

static void listed(const STRUCT_NS_FAMILY_ASK_FAMILY_LIST& chunk) {
    RoleGuild& own = role<RoleGuild>();
    own.guildList.insert(own.guildList.end(), chunk.guilds.begin(), chunk.guilds.end());
    // The rest belongs to the closing empty chunk, which alone brings the applications and the
    // waiting time. Sorting then happens once, over the whole list.
    if (!chunk.guilds.empty()) return;
    // Most exp first; guilds with equal exp keep the order in which they came.
    std::ranges::stable_sort(own.guildList, std::greater(), &CSFamilyCommon::exp);
    own.appliedTo = chunk.applied;
    // Turns a remaining time into a moment, so it stays right however late he taps. At second 1000
    // with 600 left this stores 1600; a tap at 1300 finds 300 still to wait.
    own.mayJoinAt = TimeOffSetManager::getServerUTCSecond() + chunk.joinSeconds;
}

// Shared by both handlers of this reply: one takes the guild out of the list, the other redraws
// without it.
constexpr int guildIsGone = -1;

static void applied(const STRUCT_NS_FAMILY_JOIN_FAMILY& r, const STRUCT_NC_FAMILY_JOIN_FAMILY& asked) {
    RoleGuild& own = role<RoleGuild>();
    // The id comes from the request that is being answered, since the handler takes just the
    // result from the reply.
    if (r.result == 0) own.appliedTo.push_back(asked.guildId);
    if (r.result == guildIsGone) std::erase_if(own.guildList, [&](const auto& guild) { return guild.guildId == asked.guildId; });
}
static const ModelRows stored{listed, applied};

static void showList(const STRUCT_NS_FAMILY_ASK_FAMILY_LIST& chunk) {
    auto* s = shownScreen<AssociationLayer>();
    if (chunk.guilds.empty()) {
        // Done even if he has left the screen, or the waiting layer put up for an earlier chunk
        // would stay.
        mainScene().hideWaittingLayer();
        if (s) s->enterccb->filter(false);
    } else if (s) {
        mainScene().showWaittingLayer(true, true);
    }
}

static void showApplied(const STRUCT_NS_FAMILY_JOIN_FAMILY& r) {
    auto* s = shownScreen<AssociationLayer>();
    // Has to stand before passed(), as this code counts as a failure and returns there. It needs
    // applied() to have erased the guild already, or filter() would copy it again.
    if (s && r.result == guildIsGone) s->enterccb->filter(true);
    if (!passed(r.result, {{guildIsGone, "FAMILY_GONE"},
                           {-2, "FAMILY_NO_JOIN"},
                           {-3, "FAMILY_JOIN_LEVEL_ERR"},
                           {-4, "FAMILY_JOIN_PEOPLE_MAX"},
                           {-5, "FAMILY_HAD_FAMILY"},
                           {-6, "FAMILY_JOIN_TIME_ERR"},
                           {-7, "FAMILY_JOIN_CHONGFU"},
                           otherwise("FAMILY_DATA_ERR")}))
        return;
    // The same guilds stay on the page; redrawing swaps the button of the row for its mark, read
    // from appliedTo.
    if (s) s->enterccb->refresh();
    // Success has two meanings. With a guild id of 0 the application waits for an officer;
    // otherwise he is a member already.
    toast(ownGuild().guildId == 0 ? "FAMILY_CREATE_APPLY_APPLY" : "FAMILY_CREATE_APPLY_JOIN");
}

static void showFounded(const STRUCT_NS_FAMILY_CREATE_FAMILY& r) {
    // A failure leaves the form as typed, so he can change the one text at fault. The move into
    // the hall isn't made here but in showGuild(), once the guild's data has come.
    if (passed(r.result, {{-1, "FAMILY_NAME_HAD"},
                          {-2, "FAMILY_FLAG_HAD"},
                          {-3, "FAMILY_JINBI_BUZU"},
                          {-4, "FAMILY_HAD_FAMILY"},
                          {-5, "FAMILY_JOIN_TIME_ERR"},
                          {-6, "FAMILY_JOIN_LEVEL_ERR"},
                          {-7, "FAMILY_NAME_ERR"},
                          otherwise("FAMILY_DATA_ERR")}))
        toast("FAMILY_CREATE_SUCCEED");
}
static const SceneRows shown{showList, showApplied, showFounded};
