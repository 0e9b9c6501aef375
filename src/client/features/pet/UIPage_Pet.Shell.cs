public partial class UIPage_Pet : UIPageBase
{
    public static LivingObject? FieldPreviewPetObject { get; set; }

    public bool IsPlayingGrowUpDirection { get; set; }
}
