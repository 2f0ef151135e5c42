// Files of the package with random damage. Whatever they say, the game goes on and can draw what came of them.
#include "stage/Label.h"
#include "stage/Layout.h"
#include "stage/Particles.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"
#include "stage/Window.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"
#include "base/PropertyList.h"

#include <filesystem>
#include <random>

using namespace stage;

namespace {

// Shared by the choice of file and by the damage. It is seeded anew for each round, so a round's
// number alone brings the same damage back.
std::mt19937 dice;
// Gives 0 to sides - 1. Sides must be above zero, as a remainder by zero is undefined.
int roll(int sides) { return int(dice() % uint32_t(sides)); }

// Other numbers, other letters, pieces twice or not at all.
std::string damaged(std::string bytes) {
    // One to four faults. The text is looked at before each, since an erase may have emptied it
    // and roll(0) would divide by zero.
    for (int faults = 1 + roll(4); faults > 0 && !bytes.empty(); --faults) {
        const size_t at = size_t(roll(int(bytes.size()))), length = size_t(roll(30));
        const size_t digit = bytes.find_first_of("0123456789", at);
        constexpr const char* numbers[] = {"-1", "0", "99999", "3000000000", "1e38", "-1e38", "nan", "", " ", "1e-30"};
        switch (roll(6)) {
            case 0:
            case 1:
            case 2:
                // The run of digits and dots found from there on gives way, but not a minus before
                // it: "-12.5" can become "-99999". For a number at the very end the search gives
                // npos, and replace cuts that huge count to what is left.
                if (digit != bytes.npos)
                    bytes.replace(digit, bytes.find_first_not_of("0123456789.", digit) - digit, numbers[roll(10)]);
                break;
            case 3: bytes[at] = char(roll(256)); break;
            case 4: bytes.erase(at, length); break;
            default: bytes.insert(at, bytes.substr(size_t(roll(int(bytes.size()))), length));
        }
    }
    return bytes;
}

}    // namespace

TEST_F(Stage, DamagedFilesDoNoHarm) {
    struct Kind {
        Node* (*open)();
        std::vector<std::string> files;    // that may be damaged
    };
    // Static, since the functions of the kinds are plain pointers and can't capture a local.
    static NodeLoaderLibrary library;
    library.registerDefaults();
    for (const char* ofWidgets : {"Showcase", "NewScrollViewV2"}) library.registerLoader(ofWidgets, make<LoaderOf<Layer>>());
    const Kind kinds[] = {
        {[]() -> Node* { return LayoutReader(library).read("UI/Showcase"); }, {"UI/Showcase.xml"}},
        {[]() -> Node* {
             SkeletonNode* soldier = SkeletonNode::create("UI/Showcase/soldier.json", "UI/Showcase/soldier.atlas", 1, 1);
             if (soldier) soldier->setAnimation(0, "attack", true);
             return soldier;
         },
         {"UI/Showcase/soldier.skel.xml", "UI/Showcase/soldier.plist", "UI/Showcase/soldier.png"}},
        {[]() -> Node* { return ParticleSystem::create("UI/Showcase/petals.plist"); }, {"UI/Showcase/petals.plist"}},
        {[]() -> Node* { return BitmapLabel::create("12 3", "UI/pveChapNum.fnt"); }, {"UI/pveChapNum.fnt"}},
        {[]() -> Node* {
             frames().addFile("UI/Showcase/soldier.plist");
             Node* all = Node::create();
             const PropertyList list = PropertyList::read("UI/Showcase/soldier.plist");
             for (const PropertyList& frame : list["frames"].items()) {
                 if (Sprite* s = Sprite::createWithFrame(frame.key())) all->addChild(s);
                 if (NineSlice* n = NineSlice::createWithFrame(frame.key())) all->addChild(n), n->setContentSize({200, 200});
             }
             return all;
         },
         {"UI/Showcase/soldier.plist"}},
    };
    const Quiet quiet;
    const std::string home = files::writablePath();
    files::setSearchPaths({home});
    constexpr int tries = 40;    // others: --gtest_random_seed=N
    // Each seed of the test run gets 40 numbers of its own: 0 takes 0 to 39, 1 takes 40 to 79.
    const int first = tries * GTEST_FLAG_GET(random_seed);
    for (int seed = first; seed < first + tries; ++seed) {
        SCOPED_TRACE(seed);
        dice.seed(uint32_t(seed));
        const Kind& kind = kinds[size_t(roll(std::size(kinds)))];
        const std::string& file = kind.files[size_t(roll(int(kind.files.size())))];
        // The read must find the file, as value() throws without one. The damaged copy goes to the
        // writable folder and is removed after its round, so faults don't pile up from one round
        // to the next.
        ASSERT_TRUE(files::write(file, damaged(files::read(file).value())));
        if (Node* node = kind.open()) {
            node->setPosition(node->getPosition() + Point{100, 100});
            scene->addChild(node);
            director().step(0.1f);
            director().step(0.1f);
            takeShot();
            node->removeFromParent();
        }
        std::filesystem::remove(home + file);
        director().step(0);
        // What this round left in the caches goes, so the next one reads its files again. The node
        // is off the stage by then, or its textures would still count as used.
        LayoutReader::forgetFiles();
        frames().removeFile("UI/Showcase/soldier.plist");
        textures().removeUnused();
    }
    files::setSearchPaths({});
}
