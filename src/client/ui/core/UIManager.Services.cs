using System.Numerics;
using Engine;

// Small things that other features ask of the canvas.
public sealed partial class UIManager
{
    private const string LoadingSprite = "Loading_GameSystem";
    private const float GadgetRaise = 1000;

    /// <summary>Buttons of the field that a boss fight hides; they come back when it is over.</summary>
    public SceneObject? uiButtonInField { get; set; }
    public SceneObject? uiButtonCam { get; set; }
    public SceneObject? uiButtonTraceQuest { get; set; }
    public UI_TargetingGuide? TargetingGuide { get; set; }

    public void ShowLoadingImage(bool show)
    {
        if (!LoadingImage.Exists())
            return;

        LoadingImage.Sprite = show ? GameResourceManager.instance.GetSpriteFromPool(LoadingSprite) : null;
        LoadingImage.Owner.Active = show;
    }

    public void ShowTargetingGuide()
    {
        if (!TargetingGuide.Exists())
            TargetingGuide = New<UI_TargetingGuide>();
        if (TargetingGuide.Exists())
            TargetingGuide.Show();
    }

    public void HideTargetingGuide()
    {
        if (TargetingGuide.Exists())
            TargetingGuide.Hide();
    }

    public void OnSceneJoinComplete()
    {
        var scenes = SceneManager.instance;
        if (scenes.Exists() && !scenes.IsBattleFieldScene() && !scenes.IsArenaPvpScene() && !scenes.IsTownScene())
            ShowTargetingGuide();
    }

    public void OnFieldBossAIChangedToDie()
    {
        Show(uiButtonInField);
        Show(uiButtonCam);
        Show(uiButtonTraceQuest);
        uiButtonInField = uiButtonCam = null;
    }

    /// <summary>The main menu covers the gadgets of the play screen. They come back even when a scene change took the menu away.</summary>
    public void HideGargetLayerByMainMenu(bool hide)
    {
        if (hide && !GetLoadedUI<UI_MenuMain>().Exists())
            return;

        var gadgets = GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET);
        gadgets.LowerLeft = gadgets.UpperRight = new Vector2(0, hide ? GadgetRaise : 0);
    }

    /// <summary>Tells of a won fight between players.</summary>
    public void Kill() => GetOrNewAsync<UI_PlayerKill>(static (_, screen) =>
    {
        var kill = (UI_PlayerKill)screen;
        kill.Honor = Chance.Source.Next(5, 15);
        kill.Open();
    });

    private static void Show(SceneObject? button)
    {
        if (button.Exists())
            button.Active = true;
    }
}
