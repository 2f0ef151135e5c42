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

// How a list stands: see fillList in Lists.h. What stands at the top of the view stays there while the player has the list before
// him, unless it is another list: see startListsAnew.
enum class Flow : uint8_t { Down, Across, Grid, Both };
struct Rows {
    Flow flow = Flow::Down;
    bool keepPos = false;    // also when he comes back to it
    float gap = 0;           // in a grid: to the left of it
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
    void alignItemsVertically(float padding) { align({.gap = padding}); }
    void alignItemsHorizontally(float padding) { align({.flow = Flow::Across, .gap = padding}); }
    void alignItemsGrid(float padding, int columns, float spacing) {
        align({.flow = Flow::Grid, .gap = padding, .columns = columns, .columnGap = spacing});
    }
    void alignItemsBoth() { align({.flow = Flow::Both}); }    // the cells stand already

    // Puts it in the middle of the view, as far as the list reaches: at once, or with the next align if that has yet to place it.
    void showItem(const stage::Node&);
    void scrollNodeContainerToPos(
        int pos);    // in the middle of the view, when the content reaches so far; measured from its lower edge
    void scrollContainerToTop();
    void scrollContainerToBottom();

    void ccTouchMoved(stage::Touch&) override;
    void visit(stage::Canvas&) override;

private:
    friend void startListsAnew(stage::Node&);
    static bool startAnewIn(stage::Node&);    // false: there is no list
    bool isBeforeThePlayer() const;
    void stack(const Rows&, bool keepPos);
    void showSought();

    Weak<const stage::Node> sought_;    // by showItem
    bool aligned_ = false;              // since the last item came
    bool anew_ = true;
    double seenAt_ = 0;
};

// What this list is filled with next is another list, and so begins at its top. Another node means those nearest around it. Tabs,
// paging bars, `Pages` and `showChoice` say so by themselves.
void startListsAnew(stage::Node&);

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
