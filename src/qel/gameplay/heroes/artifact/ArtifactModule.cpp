/*
 * Registers the artifact feature as one record: the objects that hold its state, the data assigned
 * to them and the screens that show it. ArtifactList and ArtifactSystem are singletons, so the
 * screens work on the same models. ArtifactSystem takes the whole `player` block and picks its
 * pieces out of `develop` itself, whereas deletions are assigned to it for the nursery alone. Each
 * view entry ties a name to a mediator class and a layout file, and the entries are grouped into
 * artifacts, albums, tours and kids.
 */
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactList.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactEntranceMediator.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactHaremMediator.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactListMediator.h"
#include "qel/gameplay/heroes/artifact/view/album/ArtifactLogMediator.h"
#include "qel/gameplay/heroes/artifact/view/album/ArtifactLogUnlockMediator.h"
#include "qel/gameplay/heroes/artifact/view/album/QueenPhotoPopupMediator.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidMediator.h"
#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidChooseMediator.h"
#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidEngageSuccessMediator.h"
#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidNameMediator.h"
#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidRetakeMediator.h"
#include "qel/gameplay/heroes/artifact/view/kidPopups/ArtifactKidWishMediator.h"
#include "qel/gameplay/heroes/artifact/view/page/ArtifactContainerMediator.h"
#include "qel/gameplay/heroes/artifact/view/page/ArtifactLockMediator.h"
#include "qel/gameplay/heroes/artifact/view/page/ArtifactPointInfoMediator.h"
#include "qel/gameplay/heroes/artifact/view/page/SorvanePointInfoMediator.h"
#include "qel/gameplay/heroes/artifact/view/tips/ArtifactPointInfoTipMediator.h"
#include "qel/gameplay/heroes/artifact/view/tips/ArtifactRewardTipMediator.h"
#include "qel/gameplay/heroes/artifact/view/tips/GetArtifactItemTipMediator.h"
#include "qel/gameplay/heroes/artifact/view/tips/UpArtifactResultMediator.h"
#include "qel/gameplay/heroes/artifact/view/tips/UpArtifactSorvaneTipMediator.h"
#include "qel/gameplay/heroes/artifact/view/tour/ArtifactTourEventMediator.h"
#include "qel/gameplay/heroes/artifact/view/tour/ArtifactTourMediator.h"
#include "qel/gameplay/heroes/artifact/view/tour/ArtifactTourPowerUpMediator.h"
#include "qel/gameplay/heroes/artifact/view/tour/ArtifactTourResultMediator.h"
#include "vosk/ModuleRecord.h"

// A view is opened by its name, so the names must match the code that pushes them to the letter:
// ArtifactSystem::tryEnter pushes `artifactView`, which starts with a small letter unlike the
// other names here. Four views are followed by `linked` with `Artifact_System`, the same key that
// tryEnter checks for the lock. ArtifactSorvaneView and ArtifactNormalView have mediators of their
// own but load the same container.csb, so a change to that layout affects both. RewardBox.csb and
// AlertUseItem.csb lie outside the artifact folder, so look for other users before changing them.
extern const ModuleRecord kArtifactModule =
    module("artifact")
        .singletons<ArtifactList, ArtifactSystem>()
        .playerParts<ArtifactSystem>({"player"})
        .deletedParts<ArtifactSystem>({"player.develop.nursery"})
        .pushes<ArtifactSystem>()
        .startsAfterLogin<ArtifactSystem>("Artifact_System")
        .view<ArtifactEntranceMediator>("artifactView", "asset/ui/artifact/entrance.csb")
        .linked("Artifact_System")
        // Artifacts.
        .view<ArtifactListMediator>("ArtifactListView", "asset/ui/artifact/list.csb")
        .linked("Artifact_System")
        .view<ArtifactSorvaneMediator>("ArtifactSorvaneView", "asset/ui/artifact/container.csb")
        .view<ArtifactNormalMediator>("ArtifactNormalView", "asset/ui/artifact/container.csb")
        .view<ArtifactLockMediator>("ArtifactLockView", "asset/ui/artifact/lock.csb")
        .view<SorvanePointInfoMediator>("SorvanePointInfoView", "asset/ui/artifact/special_page.csb")
        .view<ArtifactPointInfoMediator>("ArtifactPointInfoView", "asset/ui/artifact/normal_page.csb")
        .view<ArtifactPointInfoTipMediator>("ArtifactPointInfoTipView", "asset/ui/artifact/point_tip.csb")
        .view<UpArtifactSorvaneTipMediator>("UpArtifactSorvaneTipView", "asset/ui/artifact/choice.csb")
        .view<UpArtifactResultMediator>("UpArtifactResultView", "asset/ui/artifact/stage_up.csb")
        .view<ArtifactRewardTipMediator>("ArtifactRewardTipView", "asset/ui/RewardBox.csb")
        .view<GetArtifactItemTipMediator>("GetArtifactItemTipView", "asset/ui/artifact/item_tip.csb")
        .view<ArtifactHaremMediator>("ArtifactHaremView", "asset/ui/artifact/hall.csb")
        // Albums.
        .view<ArtifactLogMediator>("ArtifactLogView", "asset/ui/artifact/albums.csb")
        .view<ArtifactLogUnlockMediator>("ArtifactLogUnlockView", "asset/ui/artifact/new_photo.csb")
        .view<QueenPhotoPopupMediator>("QueenPhotoPopupView", "asset/ui/artifact/photo_pages.csb")
        // Tours.
        .view<ArtifactTourMediator>("ArtifactTourView", "asset/ui/artifact/tour.csb")
        .linked("Artifact_System")
        .view<ArtifactTourEventMediator>("ArtifactTourEventView", "asset/ui/artifact/tour_event.csb")
        .view<ArtifactTourResultMediator>("ArtifactTourResultView", "asset/ui/artifact/tour_result.csb")
        .view<ArtifactTourPowerUpMediator>("ArtifactTourPowerUpView", "asset/ui/AlertUseItem.csb")
        // Kids.
        .view<ArtifactKidMediator>("ArtifactKidView", "asset/ui/artifact/nursery.csb")
        .linked("Artifact_System")
        .view<ArtifactKidNameMediator>("ArtifactKidNameView", "asset/ui/artifact/kid_name.csb")
        .view<ArtifactKidRetakeMediator>("ArtifactKidRetakeView", "asset/ui/artifact/kid_retake.csb")
        .view<ArtifactKidWishMediator>("ArtifactKidWishView", "asset/ui/artifact/kid_wish.csb")
        .view<ArtifactKidChooseMediator>("ArtifactKidChooseView", "asset/ui/artifact/kid_choose.csb")
        .view<ArtifactKidEngageSuccessMediator>("ArtifactKidEngageSuccessView", "asset/ui/artifact/kid_duo.csb");
