# Empty dependencies file for feature_lobby.
# This may be replaced when dependencies are built.
