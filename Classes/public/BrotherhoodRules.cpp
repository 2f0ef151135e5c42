#include "Classes/public/BrotherhoodRules.h"

#include "Classes/public/CMakeConfigInt.h"
#include "base/Format.h"
#include "base/Whole.h"

#include <algorithm>

int brotherhood::lostByLeaving(int members, int reputation) {
    if (members < 1 || members > places) return 0;
    const int most = CMakeConfigInt::GetValueToInt(format("brother_quit_decvaluemax_%d", members), 0);
    const int percent = CMakeConfigInt::GetValueToInt(format("DecMingWang_%d", members), 0);
    return std::min(most, toInt(float(reputation) * 0.01f * float(percent)));
}
