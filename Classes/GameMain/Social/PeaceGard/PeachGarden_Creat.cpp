// Founding a brotherhood, or joining one: a title, a name for the new one, and gifts for the ceremony.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/StaticData/LordTables.h"

// Serves two acts with one form, founding a brotherhood or joining one; the id given to show
// decides which, 0 for founding. That id also picks the cost row, so the gifts drawn are the gifts
// tested. Typed text is tested when editing ends and again on the tap that sends the request. Both
// answers end in enter, which closes the form and opens the brotherhood page. show has to run
// before a tap, since costs and join read the id it stores.
class PeachGarden_Creat : public Screen<PeachGarden_Creat, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("CreatClick", &Self::found)
            .click("JoinClick", &Self::join)
            .reply(&Self::founded)
            .reply(&Self::joined);
    }
    void show(const std::string& name, int64_t brothersId);

private:
    void loaded() override;
    // Row 1 holds the gifts for founding, row 2 those for joining. The result may be null, which
    // both callers test.
    const PeachGardenConsumeTableData* costs() const { return PeachGardenConsumeTableData::getById(brothersId_ ? 2 : 1); }
    bool hasGifts() const;
    void nameTyped() { check(*name_, brotherhood::longestName); }
    void titleTyped() { check(*title_, brotherhood::longestTitle); }
    void check(NewEditBox&, int longest);

    void found();
    void join();
    void founded(const STRUCT_NS_BROTHERS_CREATE_BROTHERS& r) { enter(r.result); }
    void joined(const STRUCT_NS_BROTHERS_OK_INVITE& r) { enter(r.result); }
    void enter(int result);

    int64_t brothersId_ = 0;    // whom he joins; 0: he founds one
    Ref<NewEditBox> name_, title_;
    BIND(Label, CreatTitle, JoinTitle, Message, Name)
    BIND(Node, CreatU, JoinU, shurukuangName, shurukuangName2)
    BoundList<MenuItemImage> items_{*this, "item%d", 1, 3};
    BoundList<Label> counts_{*this, "num%d", 1, 3};
};
SCREEN(PeachGarden_Creat)

void GameMainScene::enterCreatPeachGraden(const std::string& name, int64_t brotherhoodId) {
    if (auto* s = pop<PeachGarden_Creat>(1)) {
        s->show(name, brotherhoodId);
        s->setVisible(true);
    }
}

void PeachGarden_Creat::loaded() {
    setOperatorState();
    name_ = NewEditBox::inside(*shurukuangName);
    title_ = NewEditBox::inside(*shurukuangName2);
    // The layout's own texts in Message and Name become the hints of the two fields. Message has
    // to be read before show puts a brotherhood's name into it.
    name_->setPlaceHolder(Message->getString());
    title_->setPlaceHolder(Name->getString());
    name_->onEnded({this, &Self::nameTyped});
    title_->onEnded({this, &Self::titleTyped});
    Name->setVisible(false);
}

void PeachGarden_Creat::show(const std::string& name, int64_t brothersId) {
    constexpr int missing = 6;    // the quality whose colour warns
    brothersId_ = brothersId;
    const bool joins = brothersId != 0;
    // With id 0, joins is false: JoinTitle gives true == false and is hidden, CreatTitle gives
    // false == false and is shown. The next loop does the same for the buttons' nodes.
    for (const auto* part : {&CreatTitle, &JoinTitle}) (*part)->setVisible((part == &JoinTitle) == joins);
    for (const auto* part : {&CreatU, &JoinU}) (*part)->setVisible((part == &JoinU) == joins);
    shurukuangName->setVisible(!joins);
    Message->setVisible(joins);
    Message->setString(name);

    const PeachGardenConsumeTableData* row = costs();
    // The row needs at least as many costs as there are icons, three here.
    for (int i = 0; row && i < items_.size(); ++i) {
        const auto& [item, count] = row->costs[size_t(i)];
        Sprite* icon = Sprite::create();
        if (initItemIconWithID(*icon, item)) items_[i]->setNormalImage(icon);
        counts_[i]->setString("%d", count);
        // If 3 are needed and he holds 2, the number takes the warning colour; with 3 or more it
        // is white.
        counts_[i]->setColor(Role::self()->GetItemCountByItemId(item) < count ? getItemColorByQuality(missing) : white);
    }
}

// ---- What is typed

static bool fits(const std::string& text, int longest) {
    const bool does = getUTF8Length(text) <= longest;
    if (!does) toast("FAMILY_NAME_LENGTH_ERR");
    return does;
}

static bool isDecent(const std::string& text) {
    const bool is = StringManager::checkStringByKey(text);
    if (!is) toast("ROLE_NAME_BAD_TEXT");
    return is;
}

void PeachGarden_Creat::check(NewEditBox& box, int longest) {
    // A text that is too long skips the second test, so one toast at most appears. A rejected text
    // is wiped whole, not cut to size.
    if (!fits(box.getString(), longest) || !isDecent(box.getString())) box.setString("");
}

// Stops at the first gift that is short, so one error appears even if several are lacking.
bool PeachGarden_Creat::hasGifts() const {
    constexpr int lacksGifts = 135;
    if (const PeachGardenConsumeTableData* row = costs())
        for (const auto& [item, count] : row->costs)
            if (Role::self()->GetItemCountByItemId(item) < count) {
                toastError(lacksGifts);
                return false;
            }
    return true;
}

// ---- Taps and answers

void PeachGarden_Creat::found() {
    constexpr int nothingTyped = 150, sameTwice = 151;
    const std::string name = name_->getString(), title = title_->getString();
    if (!hasGifts()) return;
    if (name.empty() || title.empty()) return toastError(nothingTyped);
    if (name == title) return toastError(sameTwice);
    // The handlers of the fields run when editing ends, so the texts are tested once more before
    // they are sent. Here a bad text stays in its field.
    if (isDecent(name) && isDecent(title) && fits(title, brotherhood::longestTitle) && fits(name, brotherhood::longestName))
        request(STRUCT_NC_BROTHERS_CREATE_BROTHERS{name, title}, {.wait = true, .once = true});
}

void PeachGarden_Creat::join() {
    constexpr int noTitle = 153;
    const std::string title = title_->getString();
    if (!hasGifts() || !isDecent(title) || !fits(title, brotherhood::longestTitle)) return;
    if (title.empty()) return toastError(noTitle);
    request(STRUCT_NC_BROTHERS_OK_INVITE{brothersId_, title}, {.wait = true, .once = true});
}

void PeachGarden_Creat::enter(int result) {
    // A refusal leaves the form open with what he typed, ready for another try.
    if (!passed(result)) return;
    dismiss();
    mainScene().enterPeachGradenLayer(true);
}
