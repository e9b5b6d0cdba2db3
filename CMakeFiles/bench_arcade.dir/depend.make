# Empty dependencies file for bench_arcade.
# This may be replaced when dependencies are built.
