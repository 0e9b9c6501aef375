/// <summary>Guilds found, requests to join them, and the guild rankings.</summary>
public partial class GuildSearchInformation;
