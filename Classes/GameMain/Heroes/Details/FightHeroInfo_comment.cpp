// The wall on which players write about a hero. It is fetched once for each login, and then follows the player's own deeds.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/HeroComments.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/CountOn.h"
#include "base/Lookup.h"

using Wall = STRUCT_NSC_HERO_COMMENT_INFO;
using Comment = STRUCT_NSC_HERO_COMMENT_ONE;

// Counted from 0, places 0 to 4 are hot, 5 to 14 are new, and those from 15 on carry no mark. The
// sorting and the marks of the cells both use these numbers and must agree.
static constexpr size_t hotPlaces = 5, newPlaces = 10;

// The best liked, then the newest of the others, then the rest by their likes again.
static std::vector<Comment> inOrderOfWall(std::vector<Comment> comments) {
    // The start is cut to the number of comments, so a short wall gives an empty span instead of
    // one that begins past its end.
    const auto from = [&](size_t place) { return std::span(comments).subspan(std::min(place, comments.size())); };
    // The order of the three sorts matters, as each works on what the one before left over. Of 20
    // comments the five best liked stay in front, the other 15 are sorted by time so that the
    // newest ten take places 5 to 14, and the last five go back to the order of likes. Being
    // stable, the sorts leave equal comments in their former order.
    std::ranges::stable_sort(comments, std::greater(), &Comment::likes);
    std::ranges::stable_sort(from(hotPlaces), std::greater(), &Comment::time);
    std::ranges::stable_sort(from(hotPlaces + newPlaces), std::greater(), &Comment::likes);
    return comments;
}

class FightHeroInfo_commentCCB : public Screen<FightHeroInfo_commentCCB> {
public:
    static void describe(Spec& s) { s.click("goodBtnClick", &Self::likeIt, "goodBtn"); }
    void updateUI(int heroId, const Comment&, size_t place);

private:
    void likeIt() { request(like_, {.wait = true, .once = true, .log = "SendData NSC_ROLE_HERO_COMMENT_ZAN_COMMENT Error!"}); }

    // Filled by updateUI with the hero and the comment, so a tap needs no access to the wall,
    // which may have changed since the cell was drawn.
    STRUCT_NCS_HERO_COMMENT_ZAN_COMMENT like_;
    Bound<NineSlice> ground_{*this, "9Bg"};
    BIND(Node, bgNode, hotMark, newMark)
    BIND(Label, playerName, commentInfo, goodCount)
    BIND(MenuItem, goodBtn)
};
SCREEN(FightHeroInfo_commentCCB)

void FightHeroInfo_commentCCB::updateUI(int heroId, const Comment& comment, size_t place) {
    like_ = {heroId, comment.commentUuid};
    hotMark->setVisible(place < hotPlaces);
    newMark->setVisible(place >= hotPlaces && place < hotPlaces + newPlaces);
    playerName->setString(comment.name);
    goodCount->setString("+%d", comment.likes);
    // A comment that he has liked can't be liked again.
    goodBtn->setEnabled(!comment.liked);

    // The height is taken before the new text is set, and the cell grows by the difference. If the
    // label goes from 20 to 60, the cell and its ground become 40 higher, and bgNode moves by 40
    // to keep its distance from the edge that moved. A second call would again add only the
    // difference.
    const float oneLine = commentInfo->getContentSize().height;
    commentInfo->setString(comment.text);
    const float more = commentInfo->getContentSize().height - oneLine;
    for (Node* growing : std::initializer_list<Node*>{this, &*ground_})
        growing->setContentSize({growing->getContentSize().width, growing->getContentSize().height + more});
    bgNode->setPositionY(bgNode->getPositionY() + more);
}

// Draws from the walls kept in RoleHeroes and holds no copy of its own. Taps send requests, the
// store functions at the end of the file change the wall, and the reply handlers here redraw. The
// wall must therefore be changed before a handler runs, or refresh() would show the old one.
class FightHeroInfo_comment : public Screen<FightHeroInfo_comment, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("likeBtnClick", &Self::likeHero, "likeBtn")
            .click("sendBtnClick", &Self::send, "sendBtn")
            .reply(&Self::written)
            .reply(&Self::heroLiked)
            .reply(&Self::commentLiked)
            .reply(&Self::deleted);
    }
    void initWithData(int heroId);

private:
    void loaded() override;
    void refresh();

    void likeHero();
    void send();
    std::string whyNot(const std::string& text) const;    // empty when he may write it
    void clearInput();

    void written(const STRUCT_NSC_HERO_COMMENT_NEW&);
    void heroLiked(const STRUCT_NSC_HERO_COMMENT_RTN_CODE&) { refresh(); }
    void commentLiked(const STRUCT_NSC_HERO_COMMENT_ZAN_COMMENT&) { refresh(); }
    void deleted(const STRUCT_NS_HERO_COMMENT_DELETE&);

    int heroId_ = 0;
    // The box may be gone before the dialog is, so send() and clearInput() test it first.
    Weak<NewEditBox> input_;
    BIND(NewScrollViewV2, ListView)
    BIND(Sprite, heroIcon)
    BIND(Label, heroName, commentNum, likeCount)
    BIND(MenuItem, likeBtn)
    BIND(Node, like, inputZoom)
};
SCREEN(FightHeroInfo_comment)

// ---- Opening

void GameMainScene::enterFightComment(int heroId) {
    // A wall that is already stored opens at once. Otherwise it is asked for, and showWall opens
    // the dialog when it arrives.
    if (role<RoleHeroes>().heroComments.contains(heroId)) enterFightCommentNoMessage(heroId);
    else
        request(STRUCT_NCS_HERO_COMMENT_HERO{heroId},
                {.wait = true, .once = true, .log = "SendData NSC_ROLE_HERO_COMMENT_HERO Error!"});
}

void GameMainScene::enterFightCommentNoMessage(int heroId) {
    // initWithData uses the table row without a test, so a hero without one must be turned away
    // here.
    if (auto* s = HeroTableData::getById(heroId) ? pop<FightHeroInfo_comment>(2) : nullptr) {
        s->initWithData(heroId);
        s->setVisible(true);
    }
}

void FightHeroInfo_comment::loaded() {
    setOperatorState();
    input_ = NewEditBox::inside(*inputZoom, {111, 58, 2});
    input_->setMaxLength(HeroComments::longest);
    // The return key takes the same path as the send button, with the same checks.
    input_->onReturn({this, &Self::send});
}

void FightHeroInfo_comment::initWithData(int heroId) {
    heroId_ = heroId;
    heroName->setString(HeroTableData::getById(heroId)->towerName);
    initItemIconWithID(*heroIcon, heroId);
    refresh();
}

// ---- Drawing

void FightHeroInfo_comment::refresh() {
    const Wall wall = valueIn(role<RoleHeroes>().heroComments, heroId_);
    likeBtn->setEnabled(!wall.liked);
    like->setVisible(wall.liked);
    commentNum->setString("%d", wall.commentCount);
    likeCount->setString("%d", wall.likes);
    size_t place = 0;
    // The place is counted up with each cell, so the hot and new marks are right only as long as
    // the cells are filled in the order of the list.
    const auto fill = [&](FightHeroInfo_commentCCB& cell, const Comment& comment) { cell.updateUI(heroId_, comment, place++); };
    fillList<FightHeroInfo_commentCCB>(*ListView, inOrderOfWall(wall.comments), fill);
}

// ---- Taps

void FightHeroInfo_comment::likeHero() {
    request(STRUCT_NCS_HERO_COMMENT_ZAN_HERO{heroId_},
            {.wait = true, .once = true, .log = "SendData NSC_ROLE_HERO_COMMENT_ZAN_HERO Error!"});
}

// The first reason that applies is the one he reads: forbidden text, then a hero he doesn't own,
// then a comment he has already written. Without a stored wall the last one can't apply.
std::string FightHeroInfo_comment::whyNot(const std::string& text) const {
    constexpr int bannedWord = 161, hasWritten = 372;
    const Wall* wall = findIn(role<RoleHeroes>().heroComments, heroId_);
    if (!StringManager::checkStringByKey(text)) return StringManager::getErrorCodeDec(bannedWord);
    if (!Role::self()->getUUIDbyStaticId(heroId_)) return textOf("HERO_NO_GET_COMMONT");
    return wall && wall->ownComments > 0 ? StringManager::getErrorCodeDec(hasWritten) : "";
}

void FightHeroInfo_comment::send() {
    const std::string text = input_ ? input_->getString() : "";
    // A single space counts as empty because clearInput() leaves one in the box.
    if (text.empty() || text == " ") return toast("HERO_COMMENT_EMPTY");
    if (const std::string why = whyNot(text); !why.empty()) {
        // Refused text is wiped from the box, while an accepted one stays there until the reply
        // comes and written() clears it.
        clearInput();
        StringManager::PopString(why);
        return;
    }
    request(STRUCT_NCS_HERO_COMMENT_NEW{heroId_, text},
            {.wait = true, .once = true, .log = "SendData NSC_ROLE_HERO_COMMENT_NEW Error!"});
}

void FightHeroInfo_comment::clearInput() {
    if (input_) input_->setString(" ");
}

// ---- Replies

void FightHeroInfo_comment::written(const STRUCT_NSC_HERO_COMMENT_NEW&) {
    clearInput();
    refresh();
}

void FightHeroInfo_comment::deleted(const STRUCT_NS_HERO_COMMENT_DELETE& r) {
    // A deletion names its hero and may concern another wall than the open one, which then needs
    // no redrawing.
    if (r.heroId == heroId_) refresh();
}

// try_emplace leaves a wall that is already stored untouched, so a second copy can't undo the
// likes and comments counted since the first.
static void storeWall(const Wall& wall) { role<RoleHeroes>().heroComments.try_emplace(wall.heroId, wall); }

static void storeComment(const STRUCT_NSC_HERO_COMMENT_NEW& r, const STRUCT_NCS_HERO_COMMENT_NEW& asked) {
    // The reply carries the comment, and the hero is taken from the request. A request without a
    // hero is dropped, since the lookup below would create a wall under 0.
    if (!asked.heroId) return;
    Wall& wall = role<RoleHeroes>().heroComments[asked.heroId];
    // whyNot() reads this to refuse him a second comment.
    wall.ownComments = 1;
    countOn(wall.commentCount);
    wall.comments.push_back(r.comment);
}

static void storeDeletion(const STRUCT_NS_HERO_COMMENT_DELETE& r) {
    // A wall that isn't stored needs no change.
    if (Wall* wall = findIn(role<RoleHeroes>().heroComments, r.heroId))
        std::erase_if(wall->comments, [&](const Comment& comment) { return comment.commentUuid == r.commentUuid; });
}

static void storeLikeOfHero(const STRUCT_NSC_HERO_COMMENT_RTN_CODE& r, const STRUCT_NCS_HERO_COMMENT_ZAN_HERO& asked) {
    // Any other result leaves the wall as it was, so the like button stays enabled.
    if (r.result != HeroComments::HeroLiked || !asked.heroId) return;
    Wall& wall = role<RoleHeroes>().heroComments[asked.heroId];
    wall.liked = true;
    countOn(wall.likes);
}

static void storeLikeOfComment(const STRUCT_NSC_HERO_COMMENT_ZAN_COMMENT& r, const STRUCT_NCS_HERO_COMMENT_ZAN_COMMENT& asked) {
    // The hero comes from the request and the comment from the reply. The wall is looked up and
    // not created, because a like without its comment has nothing to mark.
    Wall* wall = findIn(role<RoleHeroes>().heroComments, asked.heroId);
    if (r.result != HeroComments::CommentLiked || !wall) return;
    for (Comment& comment : wall->comments) {
        if (comment.commentUuid != r.commentUuid) continue;
        comment.liked = true;
        countOn(comment.likes);
    }
}
// Nothing calls these functions by name; they take part by being listed here. storeWall has to run
// before showWall, as the dialog finds the wall only in the store.
static const ModelRows stored{storeWall, storeComment, storeDeletion, storeLikeOfHero, storeLikeOfComment};

static void showWall(const Wall& wall) { mainScene().enterFightCommentNoMessage(wall.heroId); }
static const SceneRows shown{showWall};
