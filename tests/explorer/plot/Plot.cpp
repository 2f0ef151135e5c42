// A small dialog, which the step `plant` opens with a fault in it.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Files.h"
#include "base/UserDefaults.h"
#include "platform/PlayScript.h"
#include "protocol/mail.h"
#include "protocol/ranklist.h"
#include "stage/Director.h"

namespace {

// Set by the step before the dialog is made, and read by its handlers for as long as it is open.
std::string planted;

class Spark : public Screen<Spark> {};

class Plot : public Screen<Plot, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("ask", &Self::ask).click("take", &Self::take).reply(&Self::listed).reply(&Self::taken);
    }

private:
    void loaded() override {
        // 300 letters at 24 px are far wider than the label's 200.
        if (planted == "cut") best->setString(std::string(300, 'W'));
        if (planted == "trap") setOperatorState();
        if (planted == "dead") bob(*best);
        if (planted == "opening") mainScene().showWaittingLayer(true, true);
    }

    // The device forgets what an earlier player did, a static doesn't.
    static void rememberTwice() {
        // In a process that has already served a player this is true while the new player's
        // defaults say false, and that difference is logged. Afterwards both are true and agree
        // until the next player.
        static bool seen = false;
        if (seen != userDefaults().getBool("seen")) logError("plot", "somebody else was here");
        userDefaults().setBool("seen", seen = true);
    }

    void ask() {
        if (planted == "dead") return;
        // The exchange stores the time of this tap and returns that of the last one. Equal times
        // mean two taps within one frame.
        if (planted == "twice" && std::exchange(askedAt_, stage::director().now()) == stage::director().now()) std::abort();
        if (planted == "static") rememberTwice();
        if (planted == "spark") light();
        // Counted up before the request and set to 0 by its answer in listed(), so it is above 0
        // just while an answer is due. onClose() goes by that.
        ++due_;
        request(STRUCT_NC_RANKLIST_REQUEST{});
    }

    // To be seen in one frame, or two.
    void light() {
        spark_ = Spark::create();
        // spark_ is a weak reference, so it is the layer as parent that keeps the Spark.
        addChild(spark_.get());
        later(0.2f, &Self::burnOut);
    }
    void burnOut() { spark_->removeFromParent(); }

    void take() {
        // Locked before the request goes out; taken() releases it.
        lock_ = stage::TouchLock(this);
        // Asks for the mail with the highest id, or for 0 when there is none.
        request(STRUCT_NC_ROLE_MAIL_TAKE{Role::self()->mails.empty() ? 0 : Role::self()->mails.rbegin()->first}, {.wait = true});
    }

    void listed(const STRUCT_NS_RANKLIST_RESPONSE& r) {
        due_ = 0;
        // One entry is enough to get here, but the third is read. With one or two the read goes
        // past the end, which AddressSanitizer reports.
        if (planted == "overflow" && !r.powerList.empty()) best->setString("%d", r.powerList.data()[2].level);
        if (planted == "key") best->setString("BEST_PLAYER");
        // As a string_view the text isn't taken for a format, and %d stays in the label.
        if (planted == "placeholder") best->setString(std::string_view("Level %d"));
        if (planted == "chinese") best->setString("等级");
        if (planted == "text") toast("NOBODY_WROTE_THIS");
        // The extra reference is never given back, so the sprite outlives the dialog.
        if (planted == "leak") Sprite::create()->retain();
        if (planted == "wait") mainScene().showWaittingLayer(true, true);
    }
    void taken(const STRUCT_NS_ROLE_MAIL_TAKE& r) {
        // With the fault lock, a result other than 0 keeps the touches locked. Without it any
        // answer releases them.
        if (planted != "lock" || r.result == 0) lock_.release();
    }
    void onClose() override {
        if (planted == "interruption" && due_) logError("plot", "closed too early");
    }

    double askedAt_ = 0;
    int due_ = 0;
    Weak<Spark> spark_;
    stage::TouchLock lock_;
    BIND(Label, best)
};

}    // namespace

SCREEN(Spark)
SCREEN(Plot)

static void plant(const play::Words& w) {
    // Must come before the pop, since loaded() already goes by it.
    planted = w.text(0);
    // The names have to match the code: best is bound in Plot, and ask and take are the taps in
    // describe().
    files::write("updates/assets/UI/Plot.xml", R"(<layer class="Plot" size="640 1136">
        <text name="best" text="Nobody" px="24" size="200 30" at="320 700"/>
        <menu class="Menu"><item tap="ask" size="100 60" at="200 500"/><item tap="take" size="100 60" at="440 500"/></menu></layer>)");
    if (auto* plot = mainScene().pop<Plot>(1, 0)) plot->setVisible(true);
}
static const play::Steps steps{{"plant", "FAULT", plant}};
