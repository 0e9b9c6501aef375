public partial class UIPage_Pet : UIPage_NotReady
{
    /// <summary>
    /// Static, so it does not belong to any one page.
    /// </summary>
    public static LivingObject? FieldPreviewPetObject { get; set; }

    /// <summary>
    /// False until something sets it.
    /// </summary>
    public bool IsPlayingGrowUpDirection { get; set; }
}
