/// <summary>The skirmishes between the sieges.</summary>
public partial class SiegeSkirmishManager : SingletonBehaviour<SiegeSkirmishManager>
{
    public Action<E_SIEGE_SKIRMISH_CONTENTS_TYPE>? OnContentsType;

    public E_SIEGE_SKIRMISH_CONTENTS_TYPE ContentsType { get; set; }

    /// <summary>The skirmish that runs or comes next.</summary>
    public SiegeSkirmishTimeTableData? SiegeSkirmishTime { get; set; }

    public void Clear() { }
}
