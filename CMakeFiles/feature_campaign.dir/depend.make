# Empty dependencies file for feature_campaign.
# This may be replaced when dependencies are built.
