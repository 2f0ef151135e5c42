// The player's own panel: how others see him, music, sound and news, and ways to his name, head, title and account.
#include "Classes/GameMain/Player/Profile/account.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "protocol/MessageId.h"
#include "protocol/profile.h"
#include "protocol/role.h"

// Buttons that only lead to a screen.
static constexpr std::pair<const char*, void (GameMainScene::*)()> ways[] = {
    {"changeBtn", &GameMainScene::enterPlayerChangeName},
    {"changeHeadBtn", &GameMainScene::enterChangeHeadImage},
    {"changetitleBtn", &GameMainScene::enterChangeTitleFrame},
    {"usetitleBtn", &GameMainScene::enterChangeTitleFrame},
    {"CodeExchangeClick", &GameMainScene::NCPlayerCodeExchange},
    {"qqvipBtn", &GameMainScene::enterQQVipLayer},
    {"menuCallbackQQGameCenter", &GameMainScene::enterGameCenterVip},
    {"menuCallbackWXGameCenter", &GameMainScene::enterGameCenterVip},
};

// One method, setData, redraws the whole panel from the role and the sound settings. It runs when
// the panel opens, when a role value changes and when head frames or titles arrive; the three
// switches update only their own mark.
class Player : public Screen<Player, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::dismiss)
            .click("exitBtn", &Self::exitFamily)
            .click("menuMusicSwitchClick", &Self::menuMusicSwitchClick)
            .click("menuSoundSwitchClick", &Self::menuSoundSwitchClick)
            .click("menuNewsSwitchClick", &Self::menuNewsSwitchClick)
            .click("ChangeAccountClick", &Self::ChangeAccountClick)
            .reply(&Self::looksChanged<STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA>, MessageId::HeadFrames)
            .reply(&Self::looksChanged<STRUCT_NCS_ROLE_GET_TITLE_DATA>)
            .hear(roleValueChanged, &Self::setData)
            .dot("TitleTips", [] { return Role::self()->isTopHeadRedPoint() > 0; })
            .dot("NodeNewBg", [] { return Role::self()->isTopHeadFrameRedPoint() > 0; })
            .dot("leaveGuild", [] { return role<RoleGuild>().guild.common.guildId != 0; });
        // The index goes along with the click, so enter can find the screen in the same table and
        // a new way needs only a new entry there.
        for (int i = 0; i < int(std::size(ways)); ++i) s.click(ways[i].first, &Self::enter, {}, i);
    }
    void setData();

private:
    void loaded() override;
    // The way is an index into the table above, whose entry is a method called on the main scene.
    void enter(int way) { (mainScene().*ways[way].second)(); }
    void exitFamily() { calls::askToLeaveGuild(role<RoleGuild>().guildJob); }
    void menuMusicSwitchClick();
    void menuSoundSwitchClick();
    void menuNewsSwitchClick();
    void ChangeAccountClick() { offerToChangeAccount(); }
    // A template because the two answers differ in type. Their content isn't read: setData takes
    // everything from the role, which must hold the new data by then.
    template<class Push> bool looksChanged(const Push&) {
        setData();
        return false;    // others show them, too
    }

    BIND(Sprite, head)
    BIND(Label, name, ID)
    BIND(Node, Title, familytitleno, useTitle, changeTitle, spMusicOn, spSoundOn, spNewsOn, NodeQ1, NodeKing1, NodeNewBg)
};
SCREEN(Player, "PlayerLayer")

void GameMainScene::enterPlayerLayer() {
    if (auto* s = pop<Player>(1, 38)) {
        s->setVisible(true);
        // loaded only prepares the layout, so the panel has to be filled here each time it is
        // opened.
        s->setData();
    }
}

void Player::loaded() {
    setOperatorState();
    bob(*NodeNewBg);
}

void Player::setData() {
    const Role& player = *Role::self();
    showHeadById(*head, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    showRoleSpineByHeadId(&*NodeQ1, &*NodeKing1, player.GetRoleValue(RV_HEAD));
    name->setString(player.name);
    ID->setString("%d", player.roleId);

    // The title counts only if the table has a row for it. Four nodes hang on this: the title with
    // its change button, or the note of having none with the button to choose one. Exactly one
    // pair is visible.
    const bool titled = ChengHaoTableData::getById(player.getUsedTitle());
    showTitleById(*Title, player.getUsedTitle());
    Title->setVisible(titled);
    changeTitle->setVisible(titled);
    familytitleno->setVisible(!titled);
    useTitle->setVisible(!titled);

    spMusicOn->setVisible(Sound::isMusicEnable());
    spSoundOn->setVisible(Sound::isSoundEnable());
    // The stored value says that banners are off, so 0 means the news mark is lit.
    spNewsOn->setVisible(role<RoleEvents>().bannersOff == 0);
    // The dots depend on role data too, so they are worked out again along with the rest.
    refreshDots();
}

void Player::menuMusicSwitchClick() {
    if (Sound::isMusicEnable()) Sound::disableMusic();
    else Sound::enableMusic();
    // The mark is set from what Sound reports after the switch and not from the intended state, so
    // it shows what really holds.
    spMusicOn->setVisible(Sound::isMusicEnable());
}

void Player::menuSoundSwitchClick() {
    if (Sound::isSoundEnable()) Sound::disableSound();
    else Sound::enableSound();
    spSoundOn->setVisible(Sound::isSoundEnable());
}

// The banners of events, which come after his logins.
void Player::menuNewsSwitchClick() {
    // The mark below reads the role again, so it shows the new state only if the switch has
    // changed bannersOff by the time it returns.
    switchBanners();
    spNewsOn->setVisible(role<RoleEvents>().bannersOff == 0);
}
