// What the explorer's eye takes for a fault.
#include "app/play/Eye.h"
#include "stage/Label.h"
#include "stage/Layer.h"

#include <gtest/gtest.h>

using namespace stage;

TEST(Eye, LetsANoticeOfTheScenePassOverTexts) {
    const Ref<Scene> scene(Scene::create());
    Node* page = Node::create();
    scene->addChild(page);
    for (const char* text : {"Soldier's Grave", "Sapphire I x1"}) {
        Label* label = Label::create(text);
        // Both labels get the same middle, so they overlap.
        label->setPosition(320, 568);
        page->addChild(label);
    }
    EXPECT_NE(play::misplaced(*scene).find("text over text"), std::string::npos);

    // The Ref keeps the label while it has no parent. Its place stays the same; it only moves from
    // the page to the scene, and that makes it a notice.
    const Ref<Node> notice(page->getChildren().back().get());
    notice->removeFromParent();
    scene->addChild(notice.get());
    EXPECT_EQ(play::misplaced(*scene), "");
}
