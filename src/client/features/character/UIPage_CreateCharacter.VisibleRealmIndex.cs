public partial class UIPage_CreateCharacter
{
    /// <summary>The realm that the page shows; −1 lets it choose.</summary>
    public static int VisibleRealmIndex { get; set; } = -1;
}
