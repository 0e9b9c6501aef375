/*
 * Shows one editable row for each stat found in the stat table, filled from the selected
 * character, and sends all the rows back as a single cheat command. OnAwake creates the rows and
 * reads the character into m_currentStat; UpdateStatus then copies that preset into the rows
 * whenever the panel is enabled or the character's status changes. Each scroll slot writes typed
 * text straight into the row object it shows, and GetStatusCommand reads those same objects, so
 * nothing is sent until Apply_Click or Initialize_Click goes through SendStatus.
 */
using System.Globalization;
using Engine;
using StatusTypes = StatusData.StatusTypes;

/// <summary>All stats of the character, to be changed at will, and named sets of them.</summary>
public sealed partial class UI_Cheat_CharStatus : UIBase
{
    private const string PERCENT_STRING = "{0}(%)";
    /// <summary>
    /// The last index tried, inclusive. Indices without a table row are skipped, so there can be
    /// fewer rows than this.
    /// </summary>
    private const int LastStat = 89;

    private static readonly StatusTypes[] m_highlightStats = [StatusTypes.Attack, StatusTypes.Defence, StatusTypes.HP];

    private readonly CheatStatusPreset m_currentStat = new();
    /// <summary>
    /// The order of the rows is the order of the values in the command. The scroll view holds these
    /// same objects, so edits in a slot land here.
    /// </summary>
    private readonly List<UI_Cheat_CharStatus_ItemData> m_dataSource = [];
    /// <summary>
    /// Null while no character is selected; the totals then stay as they are and SendStatus only
    /// shows a message.
    /// </summary>
    private CharacterObjectData? charObjdata;

    [Rows(typeof(UI_Cheat_CharStatus_ScrollItem))] public UI_ScrollViewTemplate m_ScrollView;
    public Label m_totalAtk;
    public Label m_totalDef;

    public override void OnAwake()
    {
        InitStatus();
        charObjdata = CharacterManager.instance.GetSelectedCharacterObjectData();
        ReadCharacter();
        ShowPresetArea(false);
    }

    /// <summary>
    /// The joined stats replace {0}: rows of 10 and 5 go out as "1 10 5".
    /// </summary>
    public void Apply_Click() => SendStatus(isInitCommand: false, "1 {0}", TextEnum.UI_Cheat_231, TextEnum.UI_Cheat_232);

    public void Initialize_Click() => SendStatus(isInitCommand: true, "0 {0}", TextEnum.UI_Cheat_233, TextEnum.UI_Cheat_234);

    /// <summary>All stats in the table's raw amounts.</summary>
    /// <param name="isInitCommand">Only zeros.</param>
    public string GetStatusCommand(bool isInitCommand) => string.Join(' ', m_dataSource.Select(row =>
        isInitCommand ? "0" : (row.Stat * row.Definition.DecimalDevision).ToString(CultureInfo.InvariantCulture)));

    protected override void WhenEnabled()
    {
        // Replaces what was typed but not applied, for each stat that the preset holds.
        UpdateStatus(m_currentStat);
        PacketFlow.OnStatusChanged += OnStatusChanged;
    }

    /// <summary>
    /// Pairs with the subscription in WhenEnabled; without it, each new enabling would add one more
    /// call per event.
    /// </summary>
    protected override void WhenDisabled() => PacketFlow.OnStatusChanged -= OnStatusChanged;

    private static void ShowMessage(string message) => UI_BMessageBox.Show(message);

    private static string Format(TextEnum text, object value) => TextDataTable.instance.GetTextFormat(text, value);

    private void InitStatus()
    {
        for (var i = 1; i <= LastStat; i++)
        {
            if (StatusDataTable.instance.GetItemFromPool(i) is { } row)
                m_dataSource.Add(new(row, m_highlightStats.Contains((StatusTypes)row.StatusIndex)));
        }
        m_ScrollView.SetData(m_dataSource);
    }

    private void ReadCharacter()
    {
        if (charObjdata is not null)
            m_currentStat.SetData(charObjdata);
        CurrentPresetName = charObjdata?.CharacterNick ?? "";
    }

    private void OnStatusChanged(long characterNumber)
    {
        // With no character held, null differs from any number, so this returns as well.
        if (charObjdata?.CharacterNumber != characterNumber)
            return;

        // Each step reads what the one before it wrote: the character, then the preset, then the
        // rows.
        charObjdata = CharacterManager.instance.GetSelectedCharacterObjectData();
        ReadCharacter();
        UpdateStatus(m_currentStat);
    }

    private void UpdateStatus(CheatStatusPreset preset)
    {
        if (charObjdata is not null)
        {
            m_totalAtk.Text = StringUtil.StringThousandsSeperate(charObjdata.TotalAttack);
            m_totalDef.Text = StringUtil.StringThousandsSeperate(charObjdata.TotalDefence);
        }
        // The preset is keyed by the enum's name, such as "Attack". A stat that it lacks keeps the
        // value already in its row.
        foreach (var row in m_dataSource)
            row.Stat = preset.stats.GetValueOrDefault(row.StatusTypes.ToString(), row.Stat);
        m_ScrollView.UpdateRect(true);
    }

    private void SendStatus(bool isInitCommand, string format, TextEnum done, TextEnum failed)
    {
        if (charObjdata is null)
        {
            ShowMessage(TextEnum.UI_Cheat_230.Text());
            return;
        }

        // Only an InvalidOperationException turns into the failure message; any other exception
        // goes on to the caller.
        try
        {
            if (GetStatusCommand(isInitCommand) is { Length: > 0 } stats)
                CheatManager.instance.SendPacket(E_CHEAT_TYPE.CHARACTER_STATUS_ALL, string.Format(CultureInfo.InvariantCulture, format, stats));
            UI_SystemMessage.Show(done.Text());
        }
        catch (InvalidOperationException exception)
        {
            ShowMessage(Format(failed, exception.Message));
        }
    }

    /// <summary>A stat as it is typed: a percentage as a number up to 100.</summary>
    public sealed class UI_Cheat_CharStatus_ItemData(StatusData definition, bool isHighlight)
    {
        public StatusData Definition => definition;
        public StatusTypes StatusTypes => (StatusTypes)definition.StatusIndex;
        public string Title { get; } = definition.IsPercent ? string.Format(CultureInfo.InvariantCulture, PERCENT_STRING, definition.Name) : definition.Name;
        public bool IsHighlight => isHighlight;
        /// <summary>
        /// Kept in the unit that is typed. GetStatusCommand multiplies it by DecimalDevision, so
        /// 12.5 with a factor of 100 is sent as 1250.
        /// </summary>
        public float Stat { get; set; }
    }
}

public sealed class UI_Cheat_CharStatus_ScrollItem : ScrollViewSlot
{
    private static readonly Color m_highlightColor = new(0, 1, 1);

    public TextInput m_inputStat;
    public Label m_txtDesc;

    public UI_Cheat_CharStatus.UI_Cheat_CharStatus_ItemData? SlotData { get; private set; }

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not UI_Cheat_CharStatus.UI_Cheat_CharStatus_ItemData row)
            return;

        // Set before the text, so that an OnChange raised by the new text would write to this row
        // and not to the one shown before.
        SlotData = row;
        (m_txtDesc.Text, m_txtDesc.Color) = (row.Title, row.IsHighlight ? m_highlightColor : Color.White);
        m_inputStat.Text = row.Stat.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Changes only the row in memory. Before the first UpdateView there is no row, and the input
    /// is ignored.
    /// </summary>
    public void OnChange()
    {
        if (SlotData is not null)
            SlotData.Stat = m_inputStat.Text.ToFloat();
    }
}
