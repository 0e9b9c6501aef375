public partial class QuestGroupData
{
    /// <summary>
    /// Starts as an empty text, so it can be read before being set.
    /// </summary>
    public string QuestGroupName { get; set; } = "";
}
