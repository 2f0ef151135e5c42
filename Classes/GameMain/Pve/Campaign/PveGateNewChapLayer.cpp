// The title of a chapter that has just opened, on clouds.
#include "Classes/GameMain/Pve/Campaign/prompts.h"
#include "Classes/GameMain/kit/Dialogs/Clouds.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CampaignTables.h"

// Fills a title card with a chapter's number, name and picture and hands it to the clouds, which
// also receive the caller's two callbacks.
class PveGateNewChapLayer : public Screen<PveGateNewChapLayer> {
public:
    void setData(int chapter) {
        ChapNum->setString(textOf(format("CH_%d", chapter)));
        if (const PveChapterTableData* row = PveChapterTableData::getById(chapter)) chapterName->setString(row->name);
        // The pictures are numbered from 1: chapter 3 shows index 2 and hides the rest, and a
        // chapter above 8 shows none.
        for (int i = 0; i < ChapPic.size(); ++i) ChapPic[i]->setVisible(i + 1 == chapter);
    }

private:
    BIND(Label, ChapNum, chapterName)
    BoundList<Node> ChapPic{*this, "ChapPic%d", 1, 8};
};
SCREEN(PveGateNewChapLayer)

void announceChapter(int chapter, const Callback<>& covered, const Callback<>& parting) {
    auto* title = PveGateNewChapLayer::getOneInstance();
    title->setData(chapter);
    passClouds(*title, 2, covered, parting);
}
