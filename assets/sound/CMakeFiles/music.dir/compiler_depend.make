# Empty custom commands generated dependencies file for music.
# This may be replaced when dependencies are built.
