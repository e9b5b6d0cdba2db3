#pragma once

// The states of artifacts, photos and kids, as the server sends them.

enum class ArtifactType { kNormal = 1, kSorvane = 2 };
enum class ArtifactLockState { kLock, kCanUp, kNotCanUp };
enum class ArtifactRewardState { kNotGet, kCanGet, kHasGet };
enum class ArtifactSoulLockState { kLock, kCanUnlock, kUnlock };

// An artifact's stages, which are also used as numbers. In `kNone` its seal isn't broken yet.
namespace ArtifactStageState {
inline constexpr int kNone = 0, kOne = 1, kTwo = 2, kThree = 3, kFour = 4;
}

// How far the player has looked at a photo: `Unread` until its popup has been shown, `ReadLog` until its page has been
// opened.
enum class ArtifactLogRecordReadState { Unread, ReadLog, ReadRecord };

enum class ArtifactKidCategory { kGrowing = 1, kGraduated, kEngaged };
enum class ArtifactKidSex { kGirl, kBoy };
enum class ArtifactKidRetakeType { kApply = 1, kSave, kGiveUp };
