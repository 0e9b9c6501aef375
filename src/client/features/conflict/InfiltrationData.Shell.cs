public partial class InfiltrationData
{
    /// <summary>
    /// Starts empty and has no setter, so indexes are added to it in place.
    /// </summary>
    public List<int> TarskQuestGroupIndexeList { get; } = [];
    public List<int> TarskResurrectionFieldObjectIndexeList { get; } = [];
    public List<int> HollinQuestGroupIndexeList { get; } = [];
    public List<int> HollinResurrectionFieldObjectIndexeList { get; } = [];
}
