using Brask.DataTypes;
using Engine;

/// <summary>What a model of device is able to show: the defaults of the graphics options.</summary>
[Table("TBL_CLIENT_CONFIG_MOBILE_MODEL", CSVOnly = true, BuiltInData = true)]
public sealed record ClientConfigMobileModelData
{
    /// <summary>A part of the model's name; letters may be large or small.</summary>
    [CSVFieldInfo("DeviceModel")] public string DeviceModel { get; set; } = "";
    [CSVFieldInfo("Frame")] public int Frame { get; set; }
    [CSVFieldInfo("CameraEffect")] public int CameraEffect { get; set; }
    [CSVFieldInfo("Effect")] public int Effect { get; set; }
    [CSVFieldInfo("VisiblePlayerPercent")] public int VisiblePlayerPercent { get; set; }

    /// <summary>Pixels across the screen for each level of resolution.</summary>
    [CSVFieldInfo("ResolutionHigh")] public int ResolutionHigh { get; set; }
    [CSVFieldInfo("ResolutionMiddle")] public int ResolutionMiddle { get; set; }
    [CSVFieldInfo("ResolutionLow")] public int ResolutionLow { get; set; }

    /// <summary>1 for a screen with a notch.</summary>
    [CSVFieldInfo("Notch")] public int Notch { get; set; }
}

/// <summary>
/// The row of the running device. It is chosen once, from a table that ships with the client: the first row is for all
/// devices that none from the third on names.
/// </summary>
public sealed class ClientConfigMobileModelTable : Singleton<ClientConfigMobileModelTable>
{
    private const int FirstNamedRow = 2;

    /// <summary>Beyond it, a screen is so wide that the row's widths would look coarse.</summary>
    private const float WideRatio = 1.5f;

    /// <summary>For a table without rows.</summary>
    private static readonly ClientConfigMobileModelData Plain = new()
    {
        Frame = 2,
        CameraEffect = 2,
        Effect = 2,
        VisiblePlayerPercent = 100,
        ResolutionHigh = 1280,
        ResolutionMiddle = 1120,
        ResolutionLow = 960,
    };

    private ClientConfigMobileModelData? m_data;

    public static ClientConfigMobileModelData Data
    {
        get
        {
            if (instance.m_data is null)
                instance.LoadPool();
            return instance.m_data!;
        }
    }

    public void LoadPool()
    {
        var table = TableHelper.GetTableName<ClientConfigMobileModelData>();
        ListParsing(TableHelper.ReadCSV<ClientConfigMobileModelData>(SystemDefine.UI_PREPLAY_TABLE_PATH, table), GameClient.Display.Width);
    }

    public void ListParsing(List<ClientConfigMobileModelData> rows, int screenWidth)
    {
        var model = GameClient.Display.HasGraphicsCard ? Device.Model : $"{Device.Model} without graphics card";
        var named = rows.Skip(FirstNamedRow).FirstOrDefault(row => model.Contains(row.DeviceModel, StringComparison.OrdinalIgnoreCase));
        FixResolution(named ?? rows.FirstOrDefault() ?? Plain, screenWidth);
    }

    public void FixResolution(ClientConfigMobileModelData row, int screenWidth)
    {
        var ratio = (float)screenWidth / row.ResolutionHigh;
        var factor = ratio > WideRatio ? ratio - 0.5f : 1;
        m_data = row with
        {
            ResolutionHigh = (int)(factor * row.ResolutionHigh),
            ResolutionMiddle = (int)(factor * row.ResolutionMiddle),
            ResolutionLow = (int)(factor * row.ResolutionLow),
        };
    }
}
