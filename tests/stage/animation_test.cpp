/*
 * Plays an uneven three-frame animation in steps of a tenth of a second and compares the frames
 * shown with a string of digits.
 */
#include "stage/Animation.h"
#include "stage/Sprite.h"
#include "tests/stage/Stage.h"

using namespace stage;

TEST_F(Stage, FrameAnimations) {
    struct Case {
        const char* what;
        int loops;
        bool restores;
        const char* shown;    // after each tenth of a second: the number of the frame
    };
    const Case cases[] = {
        {"once; the second frame stands twice as long", 1, false, "11222"},
        {"twice", 2, false, "11201122"},
        {"without end", -1, false, "1120112011"},
        {"its own picture comes back", 1, true, "1129"},
    };
    Texture* grid = Texture::create(Image(30, 10));
    for (const Case& c : cases) {
        Animation* animation = Animation::createFromGrid(grid, 1, 3, 0.1f);
        Ref<Animation> uneven(Animation::create({}, 0.1f, c.loops));
        // The middle frame counts double, so a round lasts 0.4 seconds: frame 0 for 0.1, frame 1
        // for 0.2, frame 2 for 0.1.
        for (const auto& f : animation->getFrames()) uneven->add(f.picture.get(), f.picture->rect.origin.x == 10 ? 2 : 1);
        uneven->restoreOriginalFrame = c.restores;
        // The sprite's own picture begins at 90 and so shows up as 9, which no frame does.
        Sprite* sprite = Sprite::createWithTexture(grid, {{90, 0}, {10, 10}});
        scene->addChild(sprite);
        sprite->runAction(Animate::create(uneven.get()));
        director().step(0);
        EXPECT_EQ(sprite->getTextureRect().origin.x, 0);
        std::string shown;
        for (size_t i = 0; i < std::strlen(c.shown); ++i) {
            // A little over a tenth, so that rounding can't leave a step just short of a change.
            director().step(0.1001f);
            shown += char('0' + int(sprite->getTextureRect().origin.x / 10));
        }
        EXPECT_EQ(shown, c.shown) << c.what;
        EXPECT_EQ(sprite->numberOfRunningActions(), c.loops < 0);
    }
}
