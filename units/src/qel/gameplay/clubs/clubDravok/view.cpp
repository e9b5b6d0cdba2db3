// Written by CMake.
#include "src/qel/gameplay/clubs/clubDravok/view/ClubDravokMainMediator.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/ClubDravokRankMediator.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/ClubDravokRecordMediator.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/ClubDravokRuleMediator.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/DravokLook.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/DravokResultPage.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/DravokSpeechBubble.cpp"
#include "src/qel/gameplay/clubs/clubDravok/view/DravokTicker.cpp"
