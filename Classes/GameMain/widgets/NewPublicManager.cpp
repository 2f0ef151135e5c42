/*
 * Queues announcements per role and plays them one at a time as a banner in the running scene.
 * addPublic appends and starts the queue only when no banner is there; onShowPublic takes the
 * front entry and builds the banner. The banner's last action removes it and asks for the next, so
 * the chain continues until the queue is empty or a loading screen stops it.
 */
#include "Classes/GameMain/widgets/NewPublicManager.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/widgets/Announcements.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "protocol/chat.h"
#include "stage/Director.h"

#include <deque>

using Announcement = STRUCT_NS_ROLE_PUBLIC_TO_ROLE;

namespace {

// They name people of this server: the next account may play on another one.
struct RoleAnnouncements {
    std::deque<Announcement> waiting;
};

}    // namespace

ROLE_STATE(RoleAnnouncements)

static std::deque<Announcement>& waiting() { return role<RoleAnnouncements>().waiting; }

// ---- The banner

class NewPublic : public Screen<NewPublic> {
public:
    void showPublicNew(const Announcement&);

private:
    void write(std::string_view text, Color);
    void onPvpPublicEnd();

    BIND(Sprite, bgtext, bgtext_gold, bgtext_monster)
    BIND(Label, lbltext)
    BIND(stage::Node, nodetext)
    float end_ = 0;    // of what is written
};
SCREEN(NewPublic)

void NewPublic::write(std::string_view text, Color color) {
    Label* label = Label::create(text, {.font = FontsManager::DEAFAULT_FONT, .size = 20});
    label->setColor(color);
    label->setAnchorPoint({0, 0});
    label->setPosition(end_, 0);
    nodetext->addChild(label);
    // The next piece begins where this one ends, which makes differently coloured labels read as
    // one line.
    end_ += label->getContentSize().width;
    nodetext->setContentSize({end_, nodetext->getContentSize().height});
}

void NewPublic::showPublicNew(const Announcement& news) {
    const PublicTableData* row = PublicTableData::getById(news.announcementId);
    // An announcement without a table row gets the plain ground.
    const int ground = row ? row->background : 1;
    lbltext->setVisible(false);
    bgtext->setVisible(ground == 1);
    bgtext_gold->setVisible(ground == 2);
    bgtext_monster->setVisible(ground != 1 && ground != 2);

    const bool ofMonster = news.announcementId == 9 || news.announcementId == 3;
    if (Sprite* monster = ofMonster ? Sprite::create("UI/Icon/herohead/OSmonsterPic.png") : nullptr) {
        monster->setAnchorPoint({0, 0});
        // Stands left of the text's origin by its own width, so the words still begin at 0.
        monster->setPosition(-monster->getContentSize().width, -10);
        nodetext->addChild(monster);
    }

    for (const AnnouncedWords& piece : announcementText(news.announcementId, news.parts)) write(piece.text, piece.color);

    // The durations are multiplied by the time scale: at 2, the first wait is given as 1 second.
    const float out = (ground == 1 ? bgtext : bgtext_gold)->getContentSize().width + 80, scale = stage::director().getTimeScale();
    runAction(Sequence::create({DelayTime::create(0.5f * scale), MoveBy::create(1.5f * scale, {-560, 0}),
                                DelayTime::create((ofMonster ? 5.f : 1.5f) * scale), MoveBy::create(3 * scale, {-out, 0}),
                                CallFunc::create({this, &NewPublic::onPvpPublicEnd})}));
}

void NewPublic::onPvpPublicEnd() {
    // The banner may be gone after this, so what follows uses no member of it.
    removeFromParent();
    if (!waiting().empty()) NewPublicManager::onShowPublic();
}

// ---- Whose turn it is

static constexpr int bannerTag = 1893;

void NewPublicManager::addPublic(const Announcement& news) {
    waiting().push_back(news);
    const stage::Scene* scene = stage::director().running();
    // While a banner runs the news just waits; the end of that banner fetches it.
    if (scene && !scene->getChildByTag(bannerTag)) onShowPublic();
}

void NewPublicManager::onShowPublic() {
    stage::Scene* scene = stage::director().running();
    if (!scene) return;
    // Happens before the checks below, so a running banner goes even when a loading screen is up
    // or nothing follows.
    scene->removeChildByTag(bannerTag);
    if (scene->getChildByTag(loadingTag) || waiting().empty()) return;
    // A copy, since pop_front destroys the entry in the queue.
    const Announcement news = waiting().front();
    waiting().pop_front();
    NewPublic* banner = NewPublic::createInstance();
    scene->addChild(banner, INT_MAX, bannerTag);
    banner->showPublicNew(news);
}

static const ModelRows heard{NewPublicManager::addPublic};
