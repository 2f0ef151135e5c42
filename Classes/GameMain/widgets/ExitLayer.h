// The base of full scenes. Their back key asks whether to quit, above everything, also while touches are locked.
#pragma once

#include "stage/Layer.h"

class ExitLayer : public stage::Layer {
public:
    bool init() override;
    void keyBackClicked() override;

protected:
    virtual bool losesByQuitting() const { return false; }    // the battle that he fights
    virtual void questionShown(stage::Node&) {}               // it leaves the stage with the answer
};
