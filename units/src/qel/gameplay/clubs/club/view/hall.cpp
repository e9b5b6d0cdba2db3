// Written by CMake.
#include "src/qel/gameplay/clubs/club/view/hall/ClubAuditMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/hall/ClubHallMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/hall/ClubInvitationMediator.cpp"
#include "src/qel/gameplay/clubs/club/view/hall/ClubMembersWidget.cpp"
#include "src/qel/gameplay/clubs/club/view/hall/ClubOverviewWidget.cpp"
