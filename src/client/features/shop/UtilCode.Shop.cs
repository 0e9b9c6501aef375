public static partial class UtilCode
{
    public static void OpenShop() => UIManager.instance.PageController.TryOpen<UIPage_Shop>(out _);

    /// <summary>Reads "3,5". One piece that is no number empties the list.</summary>
    public static List<int> ParseDomainIds(string text) =>
        text.Split(',') is var parts && parts.All(static part => int.TryParse(part, out _)) ? [.. parts.Select(static part => part.ToInt32())] : [];
}
