# Empty dependencies file for feature_shared.
# This may be replaced when dependencies are built.
