// What has happened in the guild, the newest first.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Displays.h"

#include <cstdlib>

// A sentence: the event's first text, the layout's words for its kind, and perhaps something behind them.
class AssociationLogInfo : public Screen<AssociationLogInfo> {
public:
    void show(const csFamilyLogData&);

private:
    // Fills the texts and returns the labels from left to right; show() then sets them in a line.
    std::vector<Label*> partsOf(const csFamilyLogData&);

    BIND(Label, logTime, PlayerName, fubenName, ji)
    BIND(Node, sentence)
    Bound<Label> words[GuildEvent::FlagChanged] = {
        {*this, "jiaru"},      {*this, "likai"},         {*this, "kaichu"},
        {*this, "shengzhi"},   {*this, "jiangzhi"},      {*this, "chengweijuntuanzhang"},
        {*this, "chongzhi"},   {*this, "xiugaigonggao"}, {*this, "juntuandengj"},
        {*this, "gaimingwei"}, {*this, "changeName"},    {*this, "changeFlag"},
    };
};
SCREEN(AssociationLogInfo)

class AssociationLog : public Screen<AssociationLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn").reply(&Self::show); }

private:
    // The log is asked for when the opening action is over. The reply reaches show() through the
    // reply() entry in describe().
    void actionFinished() override { mainScene().NCAskFamilyLog(); }
    void show(const STRUCT_NS_FAMILY_ASK_LOG& r) { fillDatedList<AssociationLogInfo>(*svLog, r.logs, &AssociationLogInfo::show); }

    BIND(NewScrollViewV2, svLog)
};
SCREEN(AssociationLog)

void GameMainScene::enterAssociationLog() { showLocked<AssociationLog>(1, 97); }

std::vector<Label*> AssociationLogInfo::partsOf(const csFamilyLogData& event) {
    using namespace GuildEvent;
    // Keeps the index into words within its bounds. An unknown kind leaves a row that has just its
    // time.
    if (event.kind < Joined || event.kind > FlagChanged) return {};
    // Events carry different numbers of texts; a missing one reads as empty.
    const auto text = [&](size_t i) { return i < event.texts.size() ? event.texts[i] : ""; };
    const bool namesPost = event.kind == Promoted || event.kind == Demoted;
    PlayerName->setString(text(0));
    // For a promotion or demotion the second text is the number of a post, which is turned into
    // its name. A text without digits reads as 0.
    fubenName->setString(namesPost ? postText(int(std::strtol(text(1).c_str(), nullptr, 10))) : text(1));

    // The labels in words stand in the order of the kinds, from Joined on. A new kind needs its
    // label at the same place.
    Label *first = &*PlayerName, *word = &*words[event.kind - Joined];
    switch (event.kind) {
        case Promoted:
        case Demoted:
        case ResetCampaign:
        case MemberRenamed: return {first, word, &*fubenName};
        // Here the layout's words come first and the event's text in the middle, with "ji" closing
        // the sentence.
        case LevelReached: return {word, first, &*ji};
        case NameChanged:
        case FlagChanged: return {word, first};
        default: return {first, word};
    }
}

void AssociationLogInfo::show(const csFamilyLogData& event) {
    constexpr float space = 6;
    logTime->setString(dateText("%02d:%02d", event.time, DateFrom::Hour));
    float x = 0;
    // Widths are measured after partsOf() has set the texts. Widths of 60, 40 and 50 put the
    // labels at 0, 66 and 112 and leave x at 168.
    for (Label* part : partsOf(event)) {
        part->setVisible(true);
        part->setPositionX(x);
        x += part->getContentSize().width + space;
    }
    // x counts the gap behind the last label too. With room for 150 the 168 above shrink to about
    // 0.89; a sentence that fits keeps its size, and an empty one never divides by 0.
    if (const float room = sentence->getContentSize().width; x > room) sentence->setScale(room / x);
}
