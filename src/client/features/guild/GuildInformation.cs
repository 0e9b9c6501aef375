/// <summary>The player's guild and its members.</summary>
public partial class GuildInformation;
