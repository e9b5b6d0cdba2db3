# Empty custom commands generated dependencies file for game_data.
# This may be replaced when dependencies are built.
