// The extension operations serve the whole client.
global using Brask;
