// What others may call of the room Heroes. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- LineUp

// ---- Details

// ---- Growth

// ---- Assistant
void refreshHeroDetail();    // the hero that its details show, when they are open

// ---- Ascension

// ---- Handbook

// ---- Towers

// ---- SkillStar

// ---- Pet

// ---- ProfessionalBook

}    // namespace calls
