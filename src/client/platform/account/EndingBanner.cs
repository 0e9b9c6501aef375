using Engine;

/// <summary>The question whether to leave the game, on a canvas of its own above all screens.</summary>
public sealed class EndingBanner : Component
{
    private const int AboveAll = 1000;

    private UI_IntroMessageBox? box;

    public static bool IsOpen => Loaded.First<EndingBanner>().Exists();

    public static void Show(ILumoxEndingBannerListener listener)
    {
        if (IsOpen)
            return;

        NewCanvas(nameof(EndingBanner)).Add<EndingBanner>().Ask(listener);
    }

    /// <summary>For the account service's own screens.</summary>
    internal static SceneObject NewCanvas(string name)
    {
        var root = new SceneObject(name) { SurvivesSceneLoads = true };
        var canvas = root.Add<Canvas>();
        (canvas.Layer, canvas.Order) = (SortingLayers.Names[^1], AboveAll);
        return root;
    }

    /// <summary>The back key takes the question away again.</summary>
    public static bool Close()
    {
        if (Loaded.First<EndingBanner>() is var banner && !banner.Exists() || !banner.box.Exists())
            return false;

        banner.box.PerformClickCancel();
        return true;
    }

    /// <summary>Enter answers it, and reaches nothing below.</summary>
    public static bool TakeEnter()
    {
        if (Loaded.First<EndingBanner>() is var banner && !banner.Exists() || !banner.box.Exists())
            return false;

        banner.box.TakeEnter();
        return true;
    }

    private void Ask(ILumoxEndingBannerListener listener)
    {
        var texts = BuiltInTextDataTable.instance;
        box = UI_IntroMessageBox.Show(
            texts.GetText(BuiltInTextEnum.ZELQO_NOTICE), texts.GetText(BuiltInTextEnum.PLATFORMZELQO_GAME_EXIT), Owner, UI_IntroMessageBox.MessageBoxButtons.OKCancel);
        box.Closing += e =>
        {
            Owner.Destroy();
            if (e.Result == UI_IntroMessageBox.DialogResults.Ok)
                listener.OnEndingBannerExit();
        };
    }
}
