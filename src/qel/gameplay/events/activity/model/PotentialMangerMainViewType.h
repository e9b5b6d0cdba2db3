#pragma once

// The tabs of the screen of potentials.
enum class PotentialMangerMainViewType { kEquipStage = 1, kSignetDraw, kPotentialStage };
