public partial class UIPage_Visit
{
    public static XAction Opened { get; } = new();
    public static XAction Closed { get; } = new();

    /// <summary>
    /// Static, so the character stays set until another or null replaces it.
    /// </summary>
    public static CharacterObjectData? characterObjectData { get; set; }
}
