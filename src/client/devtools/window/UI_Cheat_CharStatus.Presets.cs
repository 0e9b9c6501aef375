/*
 * Keeps named sets of stats in a JSON file and applies them to the sheet of the character status
 * tab. m_presets mirrors the file: loading replaces it whole, saving writes it whole, and both
 * refill the dropdown. Adding therefore loads first if the file exists, and fetching always does.
 * File and JSON errors end in Try, which shows a message and returns false so that the caller can
 * stop.
 */
using System.Text.Json;
using Engine;

// Sets of stats by name, in one file for all characters.
public sealed partial class UI_Cheat_CharStatus
{
    private const string PRESET_DIR_PATH = "StatusPreset.json";

    /// <summary>
    /// CheatStatusPreset keeps its stats in a public field, which the serializer skips by default;
    /// without this option they would be neither written nor read.
    /// </summary>
    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    private Dictionary<string, CheatStatusPreset> m_presets = [];

    public TextInput m_inputCurrentPresetName;
    public DropDown m_presetDropdown;
    public SceneObject m_presetArea;

    private static string PresetPath => Path.Combine(UtilCode.platformDataPath, PRESET_DIR_PATH);

    private string CurrentPresetName
    {
        get => m_inputCurrentPresetName.Text;
        set => m_inputCurrentPresetName.Text = value;
    }

    public void TogglePresets_Click()
    {
        ShowPresetArea(!m_presetArea.Active);
        // Loads only if the file exists, so that merely opening the area does not raise the offer
        // to create one.
        if (m_presetArea.Active && IsValidPath())
            LoadStatusPreset();
    }

    /// <summary>Says where the file lies.</summary>
    public void OpenStatusPreset_Click() => ShowMessage(IsValidPath() ? PresetPath : Format(TextEnum.UI_Cheat_235, PRESET_DIR_PATH));

    public void RefreshStatusPreset_Click() => LoadStatusPreset();

    public void AddStatusPreset_Click()
    {
        // What others have added since must stay.
        if (IsValidPath() && !LoadStatusPreset())
            return;

        // Read once, so that the question and the save that follows it use the same name even if
        // the field changes meanwhile.
        var name = CurrentPresetName;
        m_currentStat.SetData2(m_dataSource);
        // A new name is saved at once; a known one is overwritten only after the player agrees.
        if (!m_presets.ContainsKey(name))
        {
            if (SavePreset(name))
                ShowMessage(Format(TextEnum.UI_Cheat_237, name));
            return;
        }

        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE.Text(), Format(TextEnum.UI_Cheat_236, name)).OnOK = () => SavePreset(name);
    }

    public void GetStatusPreset_Click()
    {
        if (!LoadStatusPreset())
            return;

        // An empty list or an index outside it gives an empty name rather than an exception.
        var name = m_presetDropdown.Options.ElementAtOrDefault(m_presetDropdown.Value) ?? "";
        if (m_presets.TryGetValue(name, out var preset))
            UpdateStatus(preset);
        ShowMessage(Format(preset is null ? TextEnum.UI_Cheat_238 : TextEnum.UI_Cheat_239, name));
    }

    private static bool IsValidPath() => File.Exists(PresetPath);

    private void ShowPresetArea(bool isShown) => m_presetArea.Active = isShown;

    private bool SavePreset(string name)
    {
        var preset = new CheatStatusPreset();
        preset.SetData2(m_dataSource);
        m_presets[name] = preset;
        return SaveStatusPreset();
    }

    /// <summary>Offers to create the file when there is none.</summary>
    private bool LoadStatusPreset()
    {
        if (!IsValidPath())
        {
            // The answer comes after this method has returned, so the caller gets false and stops.
            // Agreeing writes the presets now in memory.
            UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_Cheat_240).OnOK = () => SaveStatusPreset();
            return false;
        }

        return Try(() =>
        {
            // A file that holds just the JSON word null gives an empty set.
            m_presets = JsonSerializer.Deserialize<Dictionary<string, CheatStatusPreset>>(File.ReadAllText(PresetPath), WithFields) ?? [];
            UpdatePresetDropdown();
        });
    }

    private bool SaveStatusPreset() => Try(() =>
    {
        SafeFile.Write(PresetPath, stream => JsonSerializer.Serialize(stream, m_presets, WithFields));
        UpdatePresetDropdown();
    });

    private void UpdatePresetDropdown()
    {
        m_presetDropdown.Options = [.. m_presets.Keys];
        // Keeps the choice within a list that may have shrunk: index 4 with three presets becomes
        // 2, and with none it becomes 0.
        m_presetDropdown.Set(Math.Clamp(m_presetDropdown.Value, 0, Math.Max(m_presets.Count - 1, 0)), notify: false);
        m_presetDropdown.ShowCaption();
    }

    /// <summary>
    /// Errors of other kinds are not caught and reach the caller.
    /// </summary>
    private static bool Try(Action useFile)
    {
        try
        {
            useFile();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            ShowMessage(TextEnum.UI_Cheat_241.Text() + exception.Message);
            return false;
        }
    }
}

/// <summary>Stats by their names, as they are shown.</summary>
public sealed class CheatStatusPreset
{
    private const float Percent = 100;

    public Dictionary<string, float> stats = [];

    public void SetData(CharacterObjectData character)
    {
        // Clearing comes first, so a character without status values leaves an empty set:
        // comparing with a null count is false and the loop does not run.
        stats.Clear();
        for (var i = 0; i < character.StatusValue?.Count; i++)
        {
            // Position i in the character's list belongs to pool item i + 1. Percentages are
            // stored as shown, so 0.25 becomes 25.
            if (StatusDataTable.instance.GetItemFromPool(i + 1) is { } row)
                stats[((StatusData.StatusTypes)row.StatusIndex).ToString()] = character.StatusValue[i] * (row.IsPercent ? Percent : 1);
        }
    }

    public void SetData2(IEnumerable<UI_Cheat_CharStatus.UI_Cheat_CharStatus_ItemData> rows)
    {
        stats.Clear();
        // The rows already hold the shown numbers, so nothing is scaled. If a type occurs twice,
        // the later row wins.
        foreach (var row in rows)
            stats[row.StatusTypes.ToString()] = row.Stat;
    }
}
