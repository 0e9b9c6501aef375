using Engine;

/// <summary>Says whom or what the character walks to.</summary>
[PlainTemplate(false)]
public partial class UI_MapChaseIndicator : UIBase
{
    public enum TextType
    {
        Tracking = 3,
        RevengeTarget = 5,
        Patrol = 6,
    }

    public static void Show(TextType type) { }
}
