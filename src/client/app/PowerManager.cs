using Engine;
using static Configuration;

/// <summary>
/// Saves power while nobody plays: after a while without a touch the game is drawn with less, until the next touch. The
/// player's own options stay stored as they are.
/// </summary>
public partial class PowerManager : GameAppManager
{
    private const int NotApplied = -1;
    private const float WarningSeconds = 10;
    private const float NoticeSeconds = 1;

    /// <summary>Of its middle, from the lower edge: above the buttons of the play screen, below those of pages and windows, and above the ways to go on after a death.</summary>
    private const float PlaceAtPlay = 105, PlaceBelowWindows = 18, PlaceAboveRevival = 340;
    private const int SavingText = 100034;
    private const int SecondsLeftText = 100035;

    private readonly List<PowerReducePreset> presetList =
        [new(BasicOption.LOW, BasicOption.LOW, MaxScreenBrightness: 0.3f, BasicOption.LOW, BasicOption.LOW, isShadow: false)];

    private int currentPresetIndex;
    private int appliedPresetIndex = NotApplied;
    private float redutionTimer = float.PositiveInfinity;
    private (int SecondsLeft, string Text) warning = (0, "");

    /// <summary>
    /// What is drawn less. Only a brighter screen is dimmed. The simple models of other players are not part of it: who has
    /// come in one would keep it when the player is back.
    /// </summary>
    public readonly record struct PowerReducePreset(
        BasicOption cameraEffect, BasicOption effectLevel, float MaxScreenBrightness, BasicOption frame, BasicOption resolution, bool isShadow);

    private static UI_AlertWindow? Notice => UIManager.instance.Exists() ? UIManager.instance.m_staticUIs.m_uiTopAlertWindow : null;

    /// <summary>Off while the player watches without touching anything.</summary>
    public bool AllowReduce { get; set; } = true;

    /// <summary>Seconds without a touch; infinity for never.</summary>
    public float Delay { get; set; } = float.PositiveInfinity;

    /// <summary>Nobody plays, and the game is drawn with less.</summary>
    public bool IsReduced => appliedPresetIndex != NotApplied;

    public override void OnCreate(GameApp app)
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
        {
            scenes.OnSceneLoadStart.Add(OnSceneLoadStart);
            scenes.OnSceneJoinComplete.Add(OnSceneJoinComplete);
        }
        Reset();
    }

    public override void OnDestroy()
    {
        if (SceneManager.instance is var scenes && scenes.Exists())
        {
            scenes.OnSceneLoadStart.Remove(OnSceneLoadStart);
            scenes.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        }
    }

    public override void OnFrame()
    {
        if (!AllowReduce || ClientLoading.IsLoading || SceneManager.instance is var scenes && !scenes.Exists()
            || scenes.CurrentScene is not { SceneFileName: not ("Main" or "Intro") })
        {
            return;
        }

        // Who leaves a contest to his character still watches the clock, the points and the result.
        if (Input.IsUsed || scenes.IsContestScene())
        {
            Reset();
        }
        else if ((redutionTimer -= Clock.UnscaledDelta) < 0)
        {
            redutionTimer = Delay;
            SetIdle();
        }
        ShowNotice();
    }

    public override void OnFocus(bool focused)
    {
        AllowReduce = focused;
        if (focused)
            Reset();
    }

    public override void OnPause(bool paused)
    {
        if (!paused)
            Reset();
    }

    /// <summary>Begins to count anew.</summary>
    public void ResetTimer() => redutionTimer = Delay;

    /// <summary>After the player's options were loaded anew: takes away again what is saved now.</summary>
    public void ForceApply()
    {
        if (IsReduced)
            Apply(presetList[appliedPresetIndex]);
    }

    public void SetIdle() => Apply(NextPreset());

    public void Reset()
    {
        if (!AllowReduce || ClientLoading.IsLoading)
            return;

        if (IsReduced)
            Restore();
        currentPresetIndex = 0;
        appliedPresetIndex = NotApplied;
        ResetTimer();
    }

    /// <summary>Who has come, stood up or changed his gear meanwhile lacks his aura and the glow of what he wears.</summary>
    private static void Restore()
    {
        ApplyLocalConfig();
        if (CharacterManager.instance is var characters && !characters.Exists())
            return;

        foreach (var character in characters.CharacterList)
        {
            if (character.Exists())
                character.RenewOwnEffects();
        }
    }

    private PowerReducePreset NextPreset()
    {
        currentPresetIndex = Math.Min(currentPresetIndex + 1, presetList.Count - 1);
        return presetList[currentPresetIndex];
    }

    private void Apply(PowerReducePreset preset)
    {
        appliedPresetIndex = currentPresetIndex;
        SavePrefs = false;
        ScreenFrame = preset.frame;
        ScreenResolution = preset.resolution;
        CameraEffect = preset.cameraEffect;
        EffectLevel = preset.effectLevel;
        RealtimeLighting = preset.isShadow;
        if (ScreenBrightness > preset.MaxScreenBrightness)
            ScreenBrightness = preset.MaxScreenBrightness;
        SavePrefs = true;
    }

    private void ShowNotice()
    {
        if (Notice is var alert && !alert.Exists())
            return;

        alert.rectTransform.Place = alert.rectTransform.Place with { Y = OpeningQueue.IsPlayerDead ? PlaceAboveRevival : OpeningQueue.IsPlayScreenCovered ? PlaceBelowWindows : PlaceAtPlay };
        if (IsReduced)
            alert.ShowAlert(TextDataTable.instance.GetText(SavingText), NoticeSeconds);
        else if (redutionTimer < WarningSeconds)
            alert.ShowAlert(WarningOf((int)(redutionTimer + 1)), NoticeSeconds);
        else
            alert.HideAlert();
    }

    private string WarningOf(int secondsLeft)
    {
        if (warning.SecondsLeft != secondsLeft)
            warning = (secondsLeft, TextDataTable.instance.GetTextFormat((TextEnum)SecondsLeftText, secondsLeft));
        return warning.Text;
    }

    private void OnSceneLoadStart(SceneData scene)
    {
        AllowReduce = false;
        // The loading screen has words in the same place.
        if (Notice is var alert && alert.Exists())
            alert.HideAlert();
    }

    private void OnSceneJoinComplete() => AllowReduce = true;
}
