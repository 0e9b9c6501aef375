/// <summary>How a class moves at one level of its run: the longer it keeps running, the higher the level.</summary>
[Table(SystemDefine.TableFileNames.Sprint)]
public sealed class SprintData
{
    /// <summary>What one kind of ground adds to a run.</summary>
    public readonly record struct FootStepParam(AudioKey Sound, int GroundHoldEffect, int GroundStopEffect);

    [CSVFieldInfo("CharacterIndex")] public int CharacterIndex { get; set; }

    /// <summary>Seconds from the beginning of the run after which the next level comes.</summary>
    [CSVFieldInfo("Duration")] public float Duration { get; set; }

    /// <summary>Metres a second more than the character's own.</summary>
    [CSVFieldInfo("Speed")] public float Speed { get; set; }
    [CSVFieldInfo("AnimationScale")] public float AnimationScale { get; set; }
    [CSVFieldInfo("FieldOfView")] public float FieldOfView { get; set; }
    [CSVFieldInfo("CameraDistance")] public float CameraDistance { get; set; }
    [CSVFieldInfo("StartEffect")] public int StartEffect { get; set; }
    [CSVFieldInfo("HoldEffect_1")] public int HoldEffect_1 { get; set; }
    [CSVFieldInfo("HoldEffect_2")] public int HoldEffect_2 { get; set; }

    // For each ground of FieldMaterial.MaterialTypes, counted from 1.
    [CSVFieldInfo("GroundEffect1")] public int GroundEffect1 { get; set; }
    [CSVFieldInfo("FootStepSound1")] public string FootStepSound1 { get; set; } = "";
    [CSVFieldInfo("StopEffect1")] public int StopEffect1 { get; set; }
    [CSVFieldInfo("GroundEffect2")] public int GroundEffect2 { get; set; }
    [CSVFieldInfo("FootStepSound2")] public string FootStepSound2 { get; set; } = "";
    [CSVFieldInfo("StopEffect2")] public int StopEffect2 { get; set; }
    [CSVFieldInfo("GroundEffect3")] public int GroundEffect3 { get; set; }
    [CSVFieldInfo("FootStepSound3")] public string FootStepSound3 { get; set; } = "";
    [CSVFieldInfo("StopEffect3")] public int StopEffect3 { get; set; }
    [CSVFieldInfo("GroundEffect4")] public int GroundEffect4 { get; set; }
    [CSVFieldInfo("FootStepSound4")] public string FootStepSound4 { get; set; } = "";
    [CSVFieldInfo("StopEffect4")] public int StopEffect4 { get; set; }
    [CSVFieldInfo("GroundEffect5")] public int GroundEffect5 { get; set; }
    [CSVFieldInfo("FootStepSound5")] public string FootStepSound5 { get; set; } = "";
    [CSVFieldInfo("StopEffect5")] public int StopEffect5 { get; set; }
    [CSVFieldInfo("GroundEffect6")] public int GroundEffect6 { get; set; }
    [CSVFieldInfo("FootStepSound6")] public string FootStepSound6 { get; set; } = "";
    [CSVFieldInfo("StopEffect6")] public int StopEffect6 { get; set; }

    /// <summary>By <see cref="FieldMaterial.MaterialTypes"/>.</summary>
    public List<FootStepParam> FootStepParams { get; private set; } = [];

    /// <summary>Null where the ground is of no known kind.</summary>
    public FootStepParam? GetFootStep(FieldMaterial.MaterialTypes ground) => (uint)ground < FootStepParams.Count ? FootStepParams[(int)ground] : null;

    internal void BuildFootSteps() => FootStepParams =
    [
        new(new(FootStepSound1), GroundEffect1, StopEffect1),
        new(new(FootStepSound2), GroundEffect2, StopEffect2),
        new(new(FootStepSound3), GroundEffect3, StopEffect3),
        new(new(FootStepSound4), GroundEffect4, StopEffect4),
        new(new(FootStepSound5), GroundEffect5, StopEffect5),
        new(new(FootStepSound6), GroundEffect6, StopEffect6),
    ];
}

[LoadedOnDemand]
public sealed class SprintDataTable : Singleton<SprintDataTable>
{
    private List<SprintData>? m_Items;
    private Dictionary<int, List<SprintData>>? m_characterItems;

    public List<SprintData> GetAll()
    {
        m_Items = TableHelper.ReadBinary<SprintData>();
        SetData();
        return m_Items;
    }

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV()
    {
        m_Items = [.. TableHelper.ReadCSV<SprintData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<SprintData>())];
        SetData();
    }

    public void ClearList() => (m_Items, m_characterItems) = (null, null);

    public List<SprintData> GetList() => m_Items ?? GetAll();

    /// <summary>The levels of a class, the slowest first. One without its own has those of the class that it comes from.</summary>
    public List<SprintData>? GetList(int characterIndex)
    {
        GetList();
        var lineUp = CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex);
        for (var i = lineUp.Count - 1; i >= 0; i--)
        {
            if (m_characterItems!.TryGetValue(lineUp[i], out var levels))
                return levels;
        }
        return lineUp.Count == 0 ? m_characterItems!.GetValueOrDefault(characterIndex) : null;
    }

    public SprintData GetItemFromPool(int index) => GetList()[index];

    public void SetData()
    {
        m_characterItems = [];
        foreach (var level in m_Items!)
        {
            level.BuildFootSteps();
            m_characterItems.AddIfNotContained(level.CharacterIndex).Add(level);
        }

        // Nothing comes after the last.
        foreach (var levels in m_characterItems.Values)
            levels[^1].Duration = float.MaxValue;
    }
}
