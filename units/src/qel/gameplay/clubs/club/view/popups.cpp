// Written by CMake.
#include "src/qel/gameplay/clubs/club/view/popups/ClubAuditLimitTipMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/popups/ClubMemberInfoTipMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/popups/ClubPopupMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/popups/ClubPositionManageTipMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/popups/ClubTextPopups.cpp"
#include "src/qel/gameplay/clubs/club/view/popups/ClubWaringTipMediator.cpp"
