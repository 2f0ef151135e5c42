// A player, a stage that runs, and the texts of the package: what a test of the widgets stands on.
#pragma once

#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Audio.h"
#include "stage/Director.h"
#include "stage/Label.h"
#include "stage/Layer.h"
#include "stage/Menu.h"
#include "tests/model/Model.h"

class Ui : public Model {
protected:
    Ui() {
        StringManager::init();
        stage::director().reset();
        stage::touches().reset();
        stage::audio().played.clear();
        scene = stage::Scene::create();
        stage::director().run(scene.get());
        stage::director().step(0);
    }
    ~Ui() override { stage::director().reset(); }

    // A layout, on stage.
    template<class T = stage::Node> T& show(const std::string& xml) {
        stage::Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).readText(xml, "test");
        T* node = dynamic_cast<T*>(root);
        if (!node) throw std::runtime_error("the layout has another root: " + xml);
        scene->addChild(node);
        return *node;
    }

    // Ends a drag where the finger is; without a place between, it taps.
    void touch(std::initializer_list<stage::Point> way, float seconds = 0) {
        stage::touches().began(0, *way.begin());
        for (auto at = way.begin() + 1; at < way.end(); ++at) {
            stage::director().step(seconds / float(way.size() - 1));
            stage::touches().moved(0, *at);
        }
        stage::touches().ended(0, *(way.end() - 1));
    }

    // Texts on the scene itself: the notices.
    std::vector<std::string> notices() const {
        std::vector<std::string> texts;
        for (const auto& child : scene->getChildren())
            if (const auto* label = dynamic_cast<const stage::Label*>(child.get())) texts.push_back(label->getString());
        return texts;
    }

    Ref<stage::Scene> scene;
};

using Texts = std::vector<std::string>;
