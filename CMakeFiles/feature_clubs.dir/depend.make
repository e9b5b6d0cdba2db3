# Empty dependencies file for feature_clubs.
# This may be replaced when dependencies are built.
