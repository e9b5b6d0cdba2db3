#pragma once

// Whether the player has applied to a club.
enum class ApplyClubState { kNone = 0, kHas = 1 };

enum class ClubMemberOnLineState { kOffline = 0, kOnline = 1 };
