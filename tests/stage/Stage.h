// Every test of the 2D layer begins with an empty scene that runs.
#pragma once

#include "stage/Action.h"
#include "stage/Director.h"
#include "stage/Layer.h"

#include <gtest/gtest.h>

class Stage : public testing::Test {
protected:
    Stage() {
        stage::director().reset();
        stage::touches().reset();
        scene = stage::Scene::create();
        stage::director().run(scene.get());
        stage::director().step(0);
    }
    ~Stage() override { stage::director().reset(); }

    template<class T = stage::Node> T* add() {
        T* node = T::create();
        scene->addChild(node);
        return node;
    }

    Ref<stage::Scene> scene;
};
