# Empty compiler generated dependencies file for feature_player.
# This may be replaced when dependencies are built.
