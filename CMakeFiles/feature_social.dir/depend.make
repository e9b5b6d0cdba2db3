# Empty dependencies file for feature_social.
# This may be replaced when dependencies are built.
