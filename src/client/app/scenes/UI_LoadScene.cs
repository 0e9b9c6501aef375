using System.Globalization;
using System.Numerics;
using Engine;

/// <summary>Covers the change of scenes with a picture of the place, a tip, and how far the load is.</summary>
public partial class UI_LoadScene : UIBase
{
    /// <summary>The corner that the title stands in.</summary>
    public enum AnchorType
    {
        LeftTop = 0,
        LeftBottom = 1,
        RightTop = 2,
        RightBottom = 3,
        None = 4,
    }

    private const string DefaultImage = "Loading_View";

    private string m_imageName = DefaultImage;

    private float m_sceneLoadProgress;
    private float m_sceneDataLoadProgress;

    public Image m_uiBackImage;
    public Box m_rectTitle;
    public Image m_imgTitleBack;
    public Label m_txtSceneTitle;
    public Label m_txtSceneDesc;
    public Label m_txtToolTipBottom;
    public Label m_progressText;
    public Image m_uiGauge;

    /// <summary>The fader would cover the picture.</summary>
    public override void OnAwake() => ShowFaderLayer(false);

    /// <summary>Shows a picture and a tip for the map that is about to load.</summary>
    public void OnStartLoad(int mapIndex)
    {
        Owner.Active = true;
        (m_sceneLoadProgress, m_sceneDataLoadProgress) = (0, 0);
        SetProgressText();
        if (LoadingViewInfoDataTable.instance.GetDataByRandom(mapIndex) is not { } view)
        {
            ShowPicture(DefaultImage, "", "");
            return;
        }

        ShowPicture(view.ImageName, view.TitleText, view.DescText);
        if (view.RefMapIndex != 0)
            SetTitleTextPosition((AnchorType)view.TitleAnchor, Vector2.Zero);
        if (view.ToolTipIndexArray is not null)
            ShowTip(LoadingToolTipDataTable.instance.GetDataByRandom(view.ToolTipIndexRandom));
    }

    /// <param name="progress">Of the engine, which loads the scene itself.</param>
    public void UpdateSceneLoadProgress(float progress)
    {
        m_sceneLoadProgress = progress;
        SetProgressText();
    }

    /// <param name="progress">Of the scene's data, which come after the scene.</param>
    public void UpdateSceneDataLoadProgress(float progress)
    {
        m_sceneDataLoadProgress = progress;
        SetProgressText();
    }

    public void OnEndLoad()
    {
        Owner.Active = false;
        if (m_uiBackImage.Sprite is not null)
            GameResourceManager.instance.RemoveSpriteFromPool(GameResourceManager.instance.GetSpriteFullName(m_imageName));
        m_uiBackImage.Sprite = null;
        UIManager.instance.ShowLoadingImage(false);
        if (ClientLoading.ReadyFadeOut && IsConnected)
            MovieSceneManager.instance.SetToBlack();
        ClientLoading.ReadyFadeOut = false;
        SceneManager.instance.TrelkAdsEvent();
    }

    /// <summary>Shows the picture that suits any way.</summary>
    public void LoadDefaultImage()
    {
        Owner.Active = true;
        ShowPicture(DefaultImage, "", "");
        m_progressText.Text = "";
        m_uiGauge.Amount = 0;
    }

    /// <summary>Puts the title into a corner of the screen.</summary>
    public void SetTitleTextPosition(AnchorType anchorType, Vector2 position)
    {
        if (anchorType is < AnchorType.LeftTop or > AnchorType.None)
            return;

        m_rectTitle.Owner.Active = anchorType != AnchorType.None;
        if (anchorType == AnchorType.None)
            return;

        var isRight = anchorType is AnchorType.RightTop or AnchorType.RightBottom;
        var corner = new Vector2(isRight ? 1 : 0, anchorType is AnchorType.LeftTop or AnchorType.RightTop ? 1 : 0);
        (m_rectTitle.AnchorMin, m_rectTitle.AnchorMax, m_rectTitle.Pivot) = (corner, corner, corner);
        m_rectTitle.Place = position;
        m_txtSceneTitle.Align = m_txtSceneDesc.Align = isRight ? Align.TopRight : Align.TopLeft;
        m_imgTitleBack.Owner.LocalAngles = new Vector3(0, isRight ? 180 : 0, 0);
    }

    public void SetProgressText()
    {
        var progress = (m_sceneLoadProgress + m_sceneDataLoadProgress) * 0.5f;
        m_progressText.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)(progress * 100)}%");
        m_uiGauge.Amount = progress;
    }

    // It is destroyed only after the frame: the next page would flash up before it fades in.
    protected override void WhenDisabled() => ShowFaderLayer(true);

    private static bool IsConnected => NetworkManager.instance is var network && network.Exists() &&
        network.GameServerConnector?.Session is { IsReconnecting: false } session && session.IsConnect() &&
        DisconnectHandler.instance is var handler && handler.Exists() && !handler.IsTryingReconnect;

    private static void ShowFaderLayer(bool show)
    {
        if (UIManager.instance.Exists())
            UIManager.instance.GetLayer(UIFrame.Layer.Fader).Owner.Active = show;
    }

    private void ShowPicture(string image, string title, string description)
    {
        m_uiBackImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(m_imageName = image);
        m_txtSceneTitle.Text = title;
        m_txtSceneDesc.Text = description;
        m_rectTitle.Owner.Active = m_txtToolTipBottom.Owner.Parent!.Active = false;
    }

    private void ShowTip(LoadingToolTipData tip)
    {
        m_txtToolTipBottom.Owner.Parent!.Active = tip.Index != 0;
        m_txtToolTipBottom.Text = tip.Tip;
    }
}
