// Screens hand their lists what to show in one of the sources there.
global using Brask.UI;
