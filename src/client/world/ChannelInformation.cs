/// <summary>The channel of the field that the player stands in, and his moves to another.</summary>
public partial class ChannelInformation;
