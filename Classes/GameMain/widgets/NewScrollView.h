// The lists, strips and maps of all screens. What a scroll view cuts off takes no touches (the 2D layer sees to that), so no
// list needs a mask around itself, and no screen has one to switch off.
#pragma once

#include "Classes/GameMain/widgets/NodeContainer.h"
#include "stage/ScrollView.h"

// Drags after a short way, coasts after a quick one, and never shows more than there is.
class NewScrollView : public stage::ScrollView {
public:
    static NewScrollView* create() { return stage::create<NewScrollView>(); }

    enum NewScrollViewMoveType : uint8_t { Left, Right, Down, Up };    // where the content goes

    bool m_bTopAlign = true;    // content that is shorter than the view stands at its top, else at its bottom
    bool m_bInertia = true;
    float m_fMaxOffsetX = 0, m_fMaxOffsetY = 0;    // of the content

    virtual void setContentOffsetNew(stage::Point);    // held to the limits, on both axes
    void setOffsetByType(NewScrollViewMoveType, float way);
    void setDirection(Direction) override;    // vertical: shows the top

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;

protected:
    bool begin(const stage::Touch&);     // false: not in the view
    bool drag(const stage::Touch&);      // false: the finger hasn't moved far enough yet
    bool finish(const stage::Touch&);    // false: the view isn't shown
    float wayOf(const stage::Touch&);    // along the direction; also notes where the content went
    void rest() { m_fSpeed = 0; }

    NewScrollViewMoveType m_eMoveType = Left;
    double m_tStartTime = 0;

private:
    void myUpdate(float dt);

    int m_nFinger = 0;    // of two, the last one leads
    float m_fSpeed = 0, m_fDecel = 0, m_fBaseSpeed = 0;
};

// How a list stands: see fillList in Lists.h.
enum class Flow : uint8_t { Down, Across, Grid, Both };
struct Rows {
    Flow flow = Flow::Down;
    // What stood at the top of the view stays there. Unless said, it does when the player has the list before him: see
    // startListsAnew.
    std::optional<bool> keepPos = {};
    float gap = 0;    // in a grid: to the left of it
    int columns = 1;
    float columnGap = 0;
};

// A list of cells. The usual order is clearItem, addItem for each cell, then one align call.
class NewScrollViewV2 : public NewScrollView {
public:
    static NewScrollViewV2* create() { return stage::create<NewScrollViewV2>(); }

    NodeContainer* getNodeContainer();    // made when the content is of another kind
    void addItem(stage::Node*);
    void clearItem();
    int getItemCount();

    void align(const Rows&);
    void alignItemsVertically(bool keepPos, float padding) { align({.keepPos = orSeen(keepPos), .gap = padding}); }
    void alignItemsHorizontally(bool, float padding) { align({.flow = Flow::Across, .gap = padding}); }
    void alignItemsGrid(bool keepPos, float padding, int columns, float spacing) {
        align({.flow = Flow::Grid, .keepPos = orSeen(keepPos), .gap = padding, .columns = columns, .columnGap = spacing});
    }
    void alignItemsBoth(bool, float) { align({.flow = Flow::Both}); }    // the cells stand already

    void scrollNodeContainerToPos(
        int pos);    // in the middle of the view, when the content reaches so far; measured from its lower edge
    void scrollContainerToTop();
    void scrollContainerToBottom();

    void startAnew() { anew_ = true; }    // what it is filled with next is another list
    void visit(stage::Canvas&) override;

private:
    static std::optional<bool> orSeen(bool keepPos) { return keepPos ? std::optional(true) : std::nullopt; }
    bool isBeforeThePlayer() const;
    void stack(const Rows&, bool keepPos);

    bool anew_ = true;
    double seenAt_ = 0;
};

// The lists around this node show something else from now on, and so begin at their top; without a node those that are filled in
// this frame. Tabs, paging bars and `Pages` say so by themselves; whatever else shows another list in the place of one says
// `{.keepPos = false}`.
void startListsAnew(stage::Node&);
void startListsAnew();

// Hides the cells that nobody can see.
class NewScrollViewV3 : public NewScrollViewV2 {
public:
    static NewScrollViewV3* create() { return stage::create<NewScrollViewV3>(); }
    void ClipItems();
    void visit(stage::Canvas&) override;
};

// Comes to rest with one of its items in the middle, and tells which.
class NewScrollViewAuto : public NewScrollView {
public:
    static NewScrollViewAuto* create() { return stage::create<NewScrollViewAuto>(); }
    std::vector<Weak<stage::Node>> m_vecItems;
    void setCallBackFunc(const Callback<int>& c) { chosen_ = c; }

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

private:
    int nearest(stage::Point offset, int handicapped, float handicap) const;
    stage::Point m_tStartOffset;
    Callback<int> chosen_;
};
