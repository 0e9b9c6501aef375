/*
 * Shows a character's stats in two forms, a full table and a small card. The table,
 * UI_CharacterStatInfo, writes into ready-made rows by position, so the order of its stat arrays
 * must agree with that of m_components. The card, UI_CharacterStatusPreview, prints the current
 * totals of CharData and colours those that its caller or its own Show marks as raised. Both leave
 * their labels alone until they have a character.
 */
using Engine;
using static StatusData.StatusTypes;

/// <summary>All stats of a character, one to a row.</summary>
public sealed class UI_CharacterStatInfo : BComponent
{
    /// <summary>
    /// Fills rows 1 to 14 in this order, after total attack in row 0. Adding or removing a stat
    /// shifts the rows after it.
    /// </summary>
    private static readonly StatusData.StatusTypes[] AttackStats =
    [
        Attack, AttackRatio, CriticalRatio, CriticalDamageRatio, SkillDamageRatio, DamageRatio, DamageResistRateIgnoreRate, DefEffectIgnore,
        AccuracyRatio, PVPDamage, CooltimeRatio, AttackRatioByHP, AttackRatioByDefence, AttackSpeedRatio,
    ];

    /// <summary>
    /// Fills rows 16 to 36, after total defence in row 15. The league follows in row 37 and
    /// OtherStats in rows 38 to 40, so m_components needs 41 entries, or the index runs past its
    /// end.
    /// </summary>
    private static readonly StatusData.StatusTypes[] DefenceStats =
    [
        Defence, DefenceRatio, CriticalRatioResist, CriticalDamageRatioResist, SkillDamageRatioResist, DamageRatioResist, DamageResist, EvasionRatio,
        PVPDamageResist, HP, HPRegen, HPSteal, MovingSpeed, HonorRate, HuntEXPRate, HuntGoldRate, HuntItemRate, QuestEXPRate, QuestGoldRate,
        BadConditionTimeRatio, PotionRatio,
    ];

    private static readonly StatusData.StatusTypes[] OtherStats = [BadConditionResistRate, BadConditionReinforceRate, DefenceDisregard];

    private CharacterObjectData? m_DataSource;

    /// <summary>Total attack and its stats, total defence and its stats, the league, the rest.</summary>
    public UI_NameValueComponent[] m_components = [];

    public void SetDataSource(CharacterObjectData data)
    {
        m_DataSource = data;
        UpdateView(inBuffedStatus: false);
    }

    public void UpdateView(bool inBuffedStatus)
    {
        // Covers both a view that has no character yet and a character without a Record; the rows
        // keep their former text.
        if (m_DataSource is not { Record: not null } character)
            return;

        // StatusOrig is read only after CalcStatusOriginal has run, whereas StatusCurrent is taken
        // as it stands.
        if (!inBuffedStatus)
            character.CalcStatusOriginal();
        var (stats, row) = (inBuffedStatus ? character.StatusCurrent : character.StatusOrig, 0);
        m_components[row++].SetValue(stats.GetTotalAttack(character.GetCurrentSkillLevelDatas()), false, false);
        Fill(AttackStats);
        m_components[row++].SetValue(stats.GetTotalDefence(), false, false);
        Fill(DefenceStats);
        m_components[row++].SetValue(ArenaColosseumLeagueDataTableAdapter.instance.Get((int)character.ArenaColosseumLeague)?.LeagueName ?? "-");
        Fill(OtherStats);

        void Fill(StatusData.StatusTypes[] types)
        {
            // The row number is shared with the method around it and moves on even for a missing
            // stat, so a gap doesn't shift the stats below it.
            foreach (var type in types)
                Show(m_components[row++], type, stats[type]);
        }
    }

    private static void Show(UI_NameValueComponent row, StatusData.StatusTypes type, StatusObjectData? stat)
    {
        if (stat is null)
            return;

        // Percentages and moving speed are passed on with their fraction; other values are cut
        // towards zero, so 12.9 becomes 12.
        if (stat.Data.IsPercent || type == MovingSpeed)
            row.Set(stat.Name, stat.Value_Total, stat.Data.IsPercent, false);
        else
            row.Set(stat.Name, (int)stat.Value_Total, false, false);
    }
}

/// <summary>A small card with a character's totals, which can mark them as raised.</summary>
public sealed class UI_CharacterStatusPreview : BComponent
{
    public Type UIType;
    public Image m_charIcon;
    public Label m_TextBoxAttack;
    public Label m_TextBoxDefense;
    [Optional] public SceneObject? m_ButtonOpenStatusDetail;
    [Optional] public SceneObject? m_ButtonOpenInven;

    public enum Type
    {
        Inven = 0,
        Detail = 1,
    }

    [Flags]
    public enum TextType
    {
        None = 0,
        AttackBuff = 1,
        DefenseBuff = 2,
    }

    public CharacterObjectData? CharData { get; set; }

    /// <summary>Shows a character in a field, and marks what its present states raise.</summary>
    public void Show(CharacterObjectData character)
    {
        // Set first, because UpdateView reads the character from CharData. A flag needs a strictly
        // higher current total, and both can be set together, as 3.
        CharData = character;
        UpdateView((character.StatusCurrent.GetTotalAttack(character.GetCurrentSkillLevelDatas()) > character.TotalAttack ? TextType.AttackBuff : TextType.None)
            | (character.StatusCurrent.GetTotalDefence() > character.TotalDefence ? TextType.DefenseBuff : TextType.None));
    }

    public void OnClickStatusDetail() => UIPage_Inventory.OpenAnd(static window => window.OnClickStatusDetail());

    public void UpdateView(TextType textType)
    {
        if (CharData is null)
            return;

        m_TextBoxAttack.Text = Total(CharData.StatusCurrent.GetTotalAttack(CharData.GetCurrentSkillLevelDatas()), textType.HasFlag(TextType.AttackBuff));
        m_TextBoxDefense.Text = Total(CharData.StatusCurrent.GetTotalDefence(), textType.HasFlag(TextType.DefenseBuff));
        m_charIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(CharData.PrefabFileName);
        m_ButtonOpenStatusDetail.ShowIf(UIType == Type.Detail);
        m_ButtonOpenInven.ShowIf(UIType == Type.Inven);
    }

    private static string Total(int value, bool isRaised) =>
        isRaised ? $"<color=#3CF0B4FF>{StringUtil.StringThousandsSeperate(value)}▲</color>" : StringUtil.StringThousandsSeperate(value);
}
