using System.Collections;
using System.Globalization;
using Engine;

/// <summary>A developer's choice of servers and content, before the server list.</summary>
public sealed class UI_GameServiceEnvironment : UIPopupTweenSeq
{
    private EnvironmentInfo[] environments = [];

    public Button[] m_arrBtn = [];
    public Label[] m_arrTxt = [];
    public TextInput m_inputField;

    /// <summary>What the device draws with.</summary>
    public Label m_graphicsAPI;
    public Toggle m_CustomAssetVersionToggle;
    public TextInput m_CustomAssetVersionInputField;

    public event Action<EnvironmentInfo>? OnClick;

    /// <summary>Offers as many as there are buttons for.</summary>
    public void Init(EnvironmentInfo[] offered)
    {
        environments = offered;
        for (var i = 0; i < m_arrBtn.Length; i++)
        {
            m_arrBtn[i].Owner.Active = i < offered.Length;
            if (i < offered.Length)
                m_arrTxt[i].Text = $"{offered[i].EnvName}\n{offered[i].AssetPatchURL}";
        }
        m_inputField.Text = Preferences.Get(SystemDefine.LOGIN_ID_DATAKEY, "");
        m_graphicsAPI.Text = Device.GraphicsInterface;
        OnCustomAssetVersionToggleChanged();
        Open();
    }

    /// <summary>Nobody goes on without a login id.</summary>
    public void btn_Click(int index)
    {
        if (m_inputField.Text == "")
            return;

        Preferences.Set(SystemDefine.LOGIN_ID_DATAKEY, m_inputField.Text);
        OnClick?.Invoke(environments[index]);
    }

    /// <summary>Begins with the installed version.</summary>
    public void OnCustomAssetVersionToggleChanged()
    {
        var isOn = m_CustomAssetVersionInputField.Owner.Active = m_CustomAssetVersionToggle.IsOn;
        GameApp.VersionInfo.CustomAssetVersion = m_CustomAssetVersionInputField.Text = isOn ? GameApp.VersionInfo.GetSavedAssetVersion() : "";
    }

    public void OnCustomAssetVersionChanged()
    {
        if (int.TryParse(m_CustomAssetVersionInputField.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var version))
            GameApp.VersionInfo.CustomAssetVersion = version.ToString(CultureInfo.InvariantCulture);
        else
            m_CustomAssetVersionInputField.Text = "input number";
    }

    public void OnClickClearAssetBundlesButton()
    {
        var bundles = Path.Combine(UtilCode.ApplicationSupportPath, SystemDefine.DOWNLOADABLE_ASSET_DATA_PATH);
        if (Directory.Exists(bundles))
            Directory.Delete(bundles, recursive: true);
    }

    public void OnMultiThreadLoading() => GameApp.m_multiThreadLoading = !GameApp.m_multiThreadLoading;

    public void BtnClick_CrashTest() => CrashTest.WorkerThreadNativeCrashTest();

    public void BtnClick_CrashTest2() => throw new InvalidOperationException("test exception");

    /// <summary>Plays the prologue, whether the device has seen it or not, and comes back here.</summary>
    public void BtnClick_PrePlayTest()
    {
        if (Loaded.First<Main_Intro>() is var intro && intro.Exists())
            intro.StartRoutine(CoPrePlayTest(intro));
    }

    /// <summary>Out of sight from the press on: a second one would load it all twice.</summary>
    private IEnumerator CoPrePlayTest(Main_Intro intro)
    {
        Owner.Active = false;
        yield return intro.CoPlayPrologue(patchesBeside: false);
        Owner.Active = true;
    }
}
