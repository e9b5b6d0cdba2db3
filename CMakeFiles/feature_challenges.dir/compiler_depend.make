# Empty compiler generated dependencies file for feature_challenges.
# This may be replaced when dependencies are built.
