// Keeps rooms without sources buildable.
