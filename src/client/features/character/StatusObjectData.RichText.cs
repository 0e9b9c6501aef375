/// <summary>A stat and its amount.</summary>
public partial class StatusObjectData
{
    /// <summary>A change, with an arrow and the colour of a gain or a loss.</summary>
    public static string GetDisplayString_RichText(string value, bool isPositive) =>
        isPositive ? $"<color=#3CF0B4FF>▲{value}</color>" : $"<color=#FF3200FF>▼{value}</color>";
}
