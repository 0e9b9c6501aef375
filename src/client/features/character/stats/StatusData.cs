/// <summary>The definition of a stat. The table holds the types 1 to 89 in order, and lists of stats rely on that order.</summary>
[Table("TBL_STATUS")]
public sealed partial class StatusData
{
    /// <summary>The bits of <see cref="Type"/>.</summary>
    public const int CountsAsAttack = 1, CountsAsDefence = 2;

    [CSVFieldInfo("status_index", IsPrimaryKey = true)] public int StatusIndex { get; set; }
    [CSVFieldInfo("text_name", Localize = true)] public string Name { get; set; } = "";
    [CSVFieldInfo("text_desc", Localize = true)] public string Description { get; set; } = "";

    /// <summary>1 for a percentage, which is held as a fraction.</summary>
    [CSVFieldInfo("show_percent")] public int ShowPercent { get; set; }

    /// <summary>Divides raw table amounts; it also fixes how many decimals are shown.</summary>
    [CSVFieldInfo("decimal_division")] public int DecimalDevision { get; set; } = 1;
    [CSVFieldInfo("default_value")] public float DefaultValue { get; set; }
    [CSVFieldInfo("min_value")] public int MinValue { get; set; }
    [CSVFieldInfo("max_value")] public int MaxValue { get; set; }

    /// <summary>Ascending upper bounds, in display units, of the sections that <see cref="FactorWeight"/> rates.</summary>
    [CSVFieldInfo("factor_section")] public float[] FactorSection { get; set; } = [];
    [CSVFieldInfo("factor_weight")] public float[] FactorWeight { get; set; } = [];
    [CSVFieldInfo("type")] public int Type { get; set; }
    [CSVFieldInfo("character_info_ui_show")] public int UIShow { get; set; }

    /// <summary>The stat's group on the character screen; 0 for none.</summary>
    [CSVFieldInfo("ui_option_type")] public int UIOptionType { get; set; }
    [CSVFieldInfo("ui_order")] public int UIOrder { get; set; }
    [CSVFieldInfo("ui_option_type_name", Localize = true)] public string UIOptionTypeName { get; set; } = "";
    [CSVFieldInfo("ui_option_type_title")] public string UIOptionTypeSprite { get; set; } = "";

    /// <summary>How much counts, in ten thousandths, when the stat comes from a weapon socketed in an ethos weapon.</summary>
    [CSVFieldInfo("ethos_equip_value")] public float EthosEquipValue { get; set; }

    public float EthosShare => EthosEquipValue / 10000;
    public bool IsPercent => ShowPercent == 1;

    /// <summary>The most that a sum reaches, in display units. The division drops the remainder, as the server's does.</summary>
    public float Cap => AsFraction(MaxValue / DecimalDevision);

    public static int UIOrderComparer(StatusData left, StatusData right) => left.UIOrder.CompareTo(right.UIOrder);

    /// <summary>A raw table amount in display units, without the cap.</summary>
    public float FromRough(float roughValue) => AsFraction(roughValue / DecimalDevision);

    /// <summary>What an amount adds to total attack or defence. Nothing counts above the last section.</summary>
    public float Rate(float amount)
    {
        var (rating, lower) = (0f, 0f);
        for (var i = 0; i < FactorSection.Length; i++)
        {
            var upper = FactorSection[i];
            rating += (Math.Min(amount, upper) - lower) * FactorWeight[i];
            if (amount <= upper)
                break;
            lower = upper;
        }
        return rating;
    }

    private float AsFraction(float amount) => IsPercent ? amount / 100 : amount;
}

[Table("TBL_STATUS_REWARD", CSVOnly = true)]
public sealed class StatusRewardData
{
    [CSVFieldInfo("status_index")] public int StatusIndex { get; set; }
    [CSVFieldInfo("mail_title")] public string MailTitle { get; set; } = "";
}
