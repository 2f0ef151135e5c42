// The second of two quick taps was meant for what stood there before.
#pragma once

namespace stage {

// For what comes up under the finger and spends without a question: for half a second no touch counts where the last one was.
void skipSecondTap();
bool isSecondTapSkipped();    // now: whoever means his next tap waits

}    // namespace stage
