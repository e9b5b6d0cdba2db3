#pragma once

// The states of artifacts, photos and kids, as the server sends them.

enum class ArtifactType { kNormal = 1, kSorvane = 2 };
enum class ArtifactLockState { kLock, kCanUp, kNotCanUp };
enum class ArtifactRewardState { kNotGet, kCanGet, kHasGet };
enum class ArtifactSoulLockState { kLock, kCanUnlock, kUnlock };

// Stages are counted with; `kNone` is before the seal is broken.
namespace ArtifactStageState {
inline constexpr int kNone = 0, kOne = 1, kTwo = 2, kThree = 3, kFour = 4;
}

// A photo is `Unread` until its popup was shown, and then new until its page was looked at.
enum class ArtifactLogRecordReadState { Unread, ReadLog, ReadRecord };

enum class ArtifactKidCategory { kGrowing = 1, kGraduated, kEngaged };
enum class ArtifactKidSex { kGirl, kBoy };
enum class ArtifactKidRetakeType { kApply = 1, kSave, kGiveUp };
