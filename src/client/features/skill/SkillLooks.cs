using Engine;

/// <summary>How all skill screens write levels, icons and costs.</summary>
internal static class SkillLooks
{
    public static readonly Color Green = Color.FromRgb(0x72FF00), Red = Color.FromRgb(0xFF0000), Orange = Color.FromRgb(0xFF8B01);
    private static readonly Color Dimmed = Color.FromRgb(0xABABAB);

    public static string Level(int level, int maxLevel) => $"{level}/{maxLevel}";

    public static Color RedIf(bool isShort) => isShort ? Red : Color.White;

    public static void ShowSkill(this Image icon, string sprite, bool locked = false) =>
        (icon.Sprite, icon.Color) = (GameResourceManager.instance.GetSpriteFromPool(sprite), locked ? Dimmed : Color.White);

    public static void Write(this Label label, string text, Color color) => (label.Text, label.Color) = (text, color);

    /// <summary>Writes a line, or hides it when there is no text.</summary>
    public static void WriteOrHide(this Label? label, string? text)
    {
        label.ShowIf(text is not null);
        label.Write(text ?? "");
    }

    /// <summary>Marks the name of a skill that works on the whole party.</summary>
    public static string NameFor(string name, E_TARGETOR target) => target == E_TARGETOR.TARGET_PARTY ? TextEnum.UI_Specialize_party.Text() + name : name;

    public static void ShowUnlessBusy(string message)
    {
        if (!PacketFlow.TryGetScreen<UI_BMessageBox>(out _))
            UI_BMessageBox.Show(message);
    }
}
