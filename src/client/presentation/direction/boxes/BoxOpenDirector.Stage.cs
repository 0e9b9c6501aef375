using Engine;

// Clears the screen for the cards, and brings everything back.
public sealed partial class BoxOpenDirector
{
    private const float MixSeconds = 1;

    private static BoxOpenDirector? onStage;

    private bool m_IsGameSystemTopBarActive;

    /// <summary>Set while the play screen is hidden by this presentation, with how its pad was.</summary>
    private bool? m_PadEnabled;

    /// <summary>Cards cover the screen.</summary>
    internal static bool IsOnStage => onStage.Exists();

    /// <summary>The back key turns the cards, and then closes them.</summary>
    internal static bool GoBack()
    {
        if (!IsOnStage)
            return false;

        onStage!.UIBoxOpen.GoOn();
        return true;
    }

    private static UIManager Screens => UIManager.instance;

    private static bool EnablePad(bool enable) => PacketFlow.TryGetScreen<DirectionPadTouchArea>(out var pad) && pad.SetEnablePad(enable);

    private void EnterStage()
    {
        if (onStage == this)
            return;

        onStage = this;
        m_IsGameSystemTopBarActive = Screens.uiGameSystemTopBar.Owner.Active;
        // First, as the main menu brings the play screen back when it goes.
        Screens.PageController.CurrentPage?.Hide();
        if (Screens.IsLayerAllOn)
        {
            Screens.OffLayerExcept(UIPageBase.NOT_CULLING_LAYERS);
            Screens.OffSubLayerExcept(UIPageBase.NOT_CULLING_SUB_LAYERS);
            m_PadEnabled = EnablePad(false);
        }

        Screens.ShowBlurScreenShot(false);
        Screens.uiGameSystemTopBar.Hide();
        SoundManager.instance.StartMode(SoundManager.SnapshotType.Menu, MixSeconds, SoundManager.ApplyType.Change);
        Main_Lobby.EnableCamera(false);
        UIManager.HideWorld(true);
        UIPageBase.DisableSceneRenderToTexture(); // It would lie over the cards.
        // A click on a card must not also send the hero walking.
        InputManager.instance.Lock();
    }

    private void LeaveStage()
    {
        if (onStage != this)
            return;

        onStage = null;
        m_currentBoxOpenDirection.ShowIf(false);
        m_cardRenderTexture.ShowIf(false);
        m_uiBoxOpen.ShowIf(false);
        if (!MovieSceneManager.instance.WaitMovieScene)
            InputManager.instance.Unlock();
        UIManager.HideWorld(false);
        Main_Lobby.EnableCamera(true);
        SoundManager.instance.EndMode(SoundManager.SnapshotType.Menu, SoundManager.ApplyType.Change);
        Screens.ShowBlurScreenShot(true);
        Screens.PageController.CurrentPage?.Show();
        if (m_IsGameSystemTopBarActive)
            Screens.uiGameSystemTopBar.Show();
        Configuration.UpdateScreenResolution();
        if (m_PadEnabled is not { } padEnabled)
            return;

        m_PadEnabled = null;
        Screens.RestoreLayer();
        EnablePad(padEnabled);
    }
}
