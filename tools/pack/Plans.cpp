/*
 * Turns an asked-for name into a Plan: the files to be made, a source text to compare, and a
 * function that draws them. planFor tries the frame lists first, then the rules, and lets the
 * ending of the file choose the kind. The recipes are expanded while planning, so a broken one
 * throws there, and the draw functions work from copies of the texts and need no Recipes later.
 * Drawings go through Frames, which keeps their names and order; a Figure joins them to a skeleton
 * and can film it.
 */
#include "tools/pack/Plans.h"

#include "base/DataFile.h"
#include "base/Format.h"
#include "stage/Attributes.h"
#include "tools/pack/Art.h"
#include "tools/pack/Film.h"
#include "tools/pack/Puppet.h"
#include "tools/pack/Sheet.h"
#include "tools/pack/Sounds.h"

#include <tinyxml2.h>
#include <cstdio>
#include <mutex>

namespace fs = std::filesystem;

namespace {

constexpr float finer = 2;    // what is filmed is first drawn so much larger, which keeps its turned edges sharp

// Only the last ending goes and the folder stays: "a/b.plist" gives "a/b".
std::string stemOf(const std::string& name) { return fs::path(name).replace_extension(); }

// The box counts too, since the same text in another box gives another picture.
std::string sourceOf(const Drawing& drawing) {
    const stage::Rect box = drawing.box.value_or(stage::Rect{});
    return drawing.text + format("%g %g %g %g", box.origin.x, box.origin.y, box.size.width, box.size.height);
}

// Frames by their names, still to be drawn.
struct Frames {
    // Their order matters: draw gives the frames back in it, and planArrow takes the first.
    std::vector<std::pair<std::string, Drawing>> all;

    std::string source() const {
        std::string text;
        for (const auto& [name, drawing] : all) text += name + sourceOf(drawing);
        return text;
    }
    std::vector<Frame> draw(float density) const {
        std::vector<Frame> frames;
        for (const auto& [name, drawing] : all) {
            // Without a box nothing says what part to enlarge, so such a drawing can only be had
            // at density 1.
            if (!drawing.box && density != 1)
                throw std::runtime_error(name + " must be a piece with a box, to be drawn in another size");
            frames.push_back(drawing.box ? drawFrame(drawing.text, *drawing.box, density) : drawFrame(drawing.text));
            frames.back().name = name;
        }
        return frames;
    }
};

// A skeleton with all that it shows.
struct Figure {
    Puppet puppet;
    Frames frames;

    // The puppet is read first, for its frames say what to draw. Each keeps its whole text as its
    // name, even with values as in "flame,color=#ffffff", because the skeleton refers to it by
    // that.
    Figure(const Motif& motif, const Recipes& recipes) : puppet(readPuppet(recipes.skeleton(motif))) {
        for (const std::string& frame : puppet.frames) frames.all.emplace_back(frame, recipes.drawing(frame, motif));
    }
    std::string source() const { return puppet.skeleton + frames.source(); }

    stage::Rig rig(const tinyxml2::XMLElement& root, const std::string& name) const {
        static std::mutex faults;    // the file under hand is one for all threads
        // Taken before the file is set and let go after it is reset, as locals end in reverse
        // order; readRig must run in between.
        const std::lock_guard alone(faults);
        const stage::FileUnderHand file(name);
        return stage::readRig(root, puppet.frames);
    }

    void addScenes(std::vector<Scene>& scenes, const std::string& name, const std::string& prefix,
                   const std::string& suffix) const {
        tinyxml2::XMLDocument document;
        document.Parse(puppet.skeleton.c_str());
        const tinyxml2::XMLElement& root = *document.RootElement();
        Actor actor{rig(root, name)};
        // One frame without a box is enough to forbid the enlarging, as Frames::draw would throw
        // for it. With boxes for all, a rig of density 1 is drawn at 2.
        const bool anySize = std::ranges::all_of(frames.all, [](const auto& frame) { return frame.second.box.has_value(); });
        actor.density = actor.rig.density * (anySize ? finer : 1);
        actor.pictures = frames.draw(actor.density);
        // Walks along with the rig's animations, to read what the timeline isn't asked for. This
        // needs readRig to give one timeline for each <animation>, in the order of the file.
        const auto* said = root.FirstChildElement("animation");
        for (const stage::Timeline& animation : actor.rig.animations) {
            scenes.push_back(film(actor, animation, root.FloatAttribute("rate", 15), said->BoolAttribute("loop")));
            scenes.back().name = prefix + animation.name + suffix;
            said = said->NextSiblingElement("animation");
        }
    }
};

Plan planPicture(const std::string& file, const Drawing& drawing) {
    return {{file}, sourceOf(drawing), [=](const fs::path& package) {
                savePicture(drawing.box ? drawFrame(drawing.text, *drawing.box, 1).picture : drawPicture(drawing.text),
                            package / file);
            }};
}

// Each motif is one frame under its own name. They are drawn at density 1, so whole pictures
// without a box may stand in a list too.
Plan planList(const std::string& name, const std::vector<Motif>& motifs, const Recipes& recipes) {
    Frames frames;
    for (const Motif& motif : motifs) frames.all.emplace_back(motif.name, recipes.drawing(motif.style, motif));
    const std::string stem = stemOf(name);
    return {{name, stem + ".png"}, frames.source(), [=](const fs::path& package) { saveSheet(frames.draw(1), package / stem); }};
}

Plan planSkeleton(const Motif& motif, const Recipes& recipes) {
    const Figure figure(motif, recipes);
    const std::string stem = stemOf(motif.name);
    return {{stem + ".skel.xml", stem + ".plist", stem + ".png"}, figure.source(), [=](const fs::path& package) {
                tinyxml2::XMLDocument document;
                document.Parse(figure.puppet.skeleton.c_str());
                // The sheet has the density that the skeleton states for itself; if that isn't 1,
                // each of its frames needs a box.
                saveSheet(figure.frames.draw(document.RootElement()->FloatAttribute("density", 1)), package / stem);
                saveText(figure.puppet.skeleton, package / (stem + ".skel.xml"));
            }};
}

// With views="0 2 6" the skeleton is filmed once for each {view}, and its "walk" becomes "soldier_walk_0" and so on.
Plan planFilm(Motif motif, const Recipes& recipes) {
    // The names prefix, views and endless must be known to the recipes, even if as empty texts,
    // since expand throws for unknown ones.
    const std::string stem = stemOf(motif.name), prefix = recipes.expand("{prefix}", motif);
    std::vector<std::string> views = words(recipes.expand("{views}", motif));
    // Without views there is still one take, with an empty view and no suffix.
    if (views.empty()) views.emplace_back();
    std::vector<std::pair<std::string, Figure>> takes;
    const bool endless = recipes.expand("{endless}", motif) == "1";
    // Prefix, looping and views change the film without showing in the skeleton's text, so they
    // are put into the source as well.
    std::string source = prefix + (endless ? "1" : "0");
    for (const std::string& view : views) {
        // Must be set before the Figure is made, which expands the skeleton and its drawings with
        // it.
        motif.own["view"] = view;
        source += view + takes.emplace_back(view.empty() ? "" : '_' + view, Figure(motif, recipes)).second.source();
    }
    return {{motif.name, stem + "_frames.plist", stem + "_frames.png"}, source, [=](const fs::path& package) {
                std::vector<Scene> scenes;
                for (const auto& [suffix, figure] : takes) figure.addScenes(scenes, motif.name, prefix, suffix);
                // A scene loops only if its animation says so and the motif is endless.
                for (Scene& scene : scenes) scene.loops &= endless;
                saveFilm(std::move(scenes), stem, package / stem);
            }};
}

Plan planArrow(const Motif& motif, const Recipes& recipes) {
    constexpr int directions = 12, moments = 8;
    // The grid is made from one drawing at density 2, so the missile must be a piece with a box.
    const Frames missile{{{motif.style, recipes.drawing(motif.style, motif)}}};
    const fs::path picture = stemOf(motif.name) + ".png";
    // Made while planning, so that a change in the counts changes the source too. It names the
    // picture without its folder, while both files are written to the same one.
    const std::string description =
        encipher(format(R"(<Effect><EffectIMG>%s</EffectIMG><EffectDIRECTION nums="%d"/><EffectFRAME countf="%d"/></Effect>)",
                        picture.filename().string(), directions, moments));
    return {{motif.name, picture}, description + missile.source(), [=](const fs::path& package) {
                savePicture(arrowGrid(missile.draw(finer)[0], finer, directions, moments), package / picture);
                saveText(description, package / motif.name);
            }};
}

Plan planSound(const Motif& motif) {
    return {{motif.name}, motif.style, [=](const fs::path& package) {
                // hashOf gives the same number for a name in each run, so the sound doesn't get
                // another one when it is made again.
                writeSound(motif.style, hashOf(motif.name), package / motif.name);
            }};
}

}    // namespace

Plan planFor(const std::string& name, const Values* row, const Recipes& recipes) {
    // Lists win over rules: a name that has frames is never matched against the patterns.
    if (const std::vector<Motif> frames = recipes.framesOf(name); !frames.empty()) return planList(name, frames, recipes);
    const std::optional<Motif> motif = recipes.describe(name, row);
    // No rule fits, so the plan has no files.
    if (!motif) return {};
    // This is just a warning; the name is still planned with that style.
    if (motif->style == "unknown") std::fprintf(stderr, "pack: no line of sample/art/pictures is meant for %s\n", name.c_str());
    const std::string file = Art::fileOf(name);
    // Must be asked before ".xml", which would fit as well and make an arrow of the skeleton.
    if (file.ends_with(".skel.xml")) return planSkeleton(*motif, recipes);
    if (file.ends_with(".plist")) return planFilm(*motif, recipes);
    if (file.ends_with(".xml")) return planArrow(*motif, recipes);
    if (file.ends_with(".ogg")) return planSound(*motif);
    return planPicture(file, recipes.drawing(motif->style, *motif));
}

// The text knows the name but no row or values of a rule. It has no box, so it is drawn as a whole
// picture.
Plan planOwn(const std::string& name, const std::string& svg, const Recipes& recipes) {
    return planPicture(name, {recipes.expand(svg, {.name = name})});
}
