/// <summary>How often the player has stood up in a raid, as the server told last.</summary>
public sealed class ReviveInformation
{
    public int ReviveCount { get; set; }
}
