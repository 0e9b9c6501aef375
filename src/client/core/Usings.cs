// The extension operations serve the whole client.
global using Brask;
global using Brask.UI;
