# Empty dependencies file for bench_stories.
# This may be replaced when dependencies are built.
