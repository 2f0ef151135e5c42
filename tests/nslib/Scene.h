// Scenes out of texts, on a stage that runs.
#pragma once

#include "Classes/NS_Library/Object.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/NS_Library/Stream.h"
#include "tests/ui/Ui.h"

class SceneLibrary : public Ui {
protected:
    static NS::Description parse(std::string text, const std::string& file = "test/scene") {
        NS::MemFile stream;
        stream.createMemFile(file, NS::FileStream::Read, unsigned(text.size()), 1, text.data());
        return NS::ObjectMaker::loadCD(stream, file, false);
    }

    // Built, started and on stage.
    template<class T = NS::Object> T& play(const std::string& text) {
        const NS::Description cd = parse(text);
        T* object = cd ? dynamic_cast<T*>(NS::ObjectMaker::createObject(*cd)) : nullptr;
        if (!object) throw std::runtime_error("it can't be built: " + (device.lines.empty() ? text : device.lines.back()));
        scene->addChild(object);
        object->applyAction();
        return *object;
    }

    static void pass(float seconds) { stage::director().advance(seconds); }
    int logged(std::string_view text) const {
        return int(std::ranges::count_if(device.lines, [=](const std::string& line) { return line.find(text) != line.npos; }));
    }
};

inline std::string block(const std::string& kind, const std::string& content = "") {
    return "<begin=" + kind + ">\n" + content + "\n<end>\n";
}
inline std::string act(const std::string& items) { return block("Action", items); }
