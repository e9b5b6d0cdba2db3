// Written by CMake.
#include "src/qel/battle/core/attributes/Attribute.cpp"
#include "src/qel/battle/core/attributes/AttributeNumber.cpp"
#include "src/qel/battle/core/attributes/FightAttributes.cpp"
#include "src/qel/battle/core/attributes/HealthComponent.cpp"
#include "src/qel/battle/core/attributes/HealthSystem.cpp"
#include "src/qel/battle/core/attributes/RageComponent.cpp"
#include "src/qel/battle/core/attributes/RageRules.cpp"
#include "src/qel/battle/core/attributes/RageSystem.cpp"
