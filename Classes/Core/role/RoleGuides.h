// Where the tutorial of a building that has just opened goes on: the screen behind its button finds its mark set, points at what
// is new, and clears the mark.
#pragma once

#include "Classes/Core/role/RoleState.h"

struct RoleGuides {
    bool m_bIsLeiTaiGuide = false, m_bIsYingXiongLieZhuanGuide = false, m_bIsBaowuGuide = false, m_bIsBossBtnGuide = false;
    bool m_bIsHeroLoveGuide = false;    // in the hero handbook
    bool m_bIsShenqiGuide = false, m_bIsJingYingGuide = false, m_bIsFindGuide = false,
         m_bIsGuajiGuide = false;    // in the campaign
};
