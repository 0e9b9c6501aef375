/*
 * Copies an effect prefab under its element and shows it until a timer or a caller stops it. Load
 * fetches the prefab, early if a name is set, or else at the first Play. Play makes or reuses the
 * copy, sets its layer, shows the targets and starts the timer that calls Stop. That timer is
 * tagged with this component, so Play and Stop can cancel it. Enabling the component plays the
 * effect only with PlayType.OnEnable, after m_delay if that is not 0.
 */
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>Plays an effect over its element, for a time or until it is stopped.</summary>
[Addition]
public sealed class UIEffectLoader : BComponent
{
    public enum PlayType
    {
        Manual = 0,
        OnEnable = 1,
    }

    private const string Folder = "UI/Effect/Prefab/";
    private const string PrePlayFolder = "PrePlay/Effect/";

    private UIEffect? m_prefab;
    private UIEffect? m_effect;

    public PlayType playType;

    /// <summary>Draws the effect with the layer that the element's screen lies on.</summary>
    public bool m_sortLayer = true;
    /// <summary>
    /// Once a prefab is held, a new name counts only after another call to Load, and then for new
    /// copies.
    /// </summary>
    public string m_name = "";

    /// <summary>0 plays until it is stopped.</summary>
    public float m_duration = 1;

    /// <summary>Before it plays by itself.</summary>
    public float m_delay;
    public Vector3 m_offsetPosition;
    public Vector3 m_offsetScale = Vector3.One;

    /// <summary>The next playing makes a new effect.</summary>
    public bool m_autoDestroy = true;

    /// <summary>Seen only while it plays.</summary>
    [Optional] public SceneObject[] m_TargetGameObejct = [];

    public UIEffect? Effect => m_effect;
    public bool IsPlaying => m_effect.Exists() && m_effect.Owner.Active;
    public float TotalPlayTime => m_duration + m_delay;

    public Vector3 OffsetScale
    {
        get => m_offsetScale;
        set => m_offsetScale = value;
    }

    public void Load()
    {
        var manager = UIManager.instance;
        // Without a UI manager the prefab is loaded from the assets directly, and only then can
        // the pre-play folder apply.
        m_prefab = manager.Exists()
            ? manager.GetPrefab<UIEffect>(Folder + m_name)
            : Assets.Load<UIEffect>((GameAppPrePlay.IsPrePlay ? PrePlayFolder : Folder) + m_name);
        if (!m_prefab.Exists())
            CrashReporter.instance.LogException(new FileNotFoundException($"Critical Error! I can't find UI Effect prefab : {m_name}"));
    }

    public void Play()
    {
        if (!m_prefab.Exists())
            Load();
        if (!m_prefab.Exists())
            return;

        // A copy that is leaving counts as gone. Offsets are given to new copies only: adding the
        // position again to a reused one would move it further at each playing.
        if (!m_effect.Exists() || m_effect.Owner.IsLeaving)
        {
            m_effect = m_prefab.Owner.Copy(Owner).Get<UIEffect>()!;
            m_effect.Owner.LocalPosition += m_offsetPosition;
            m_effect.OffsetScale = m_offsetScale;
        }
        UpdateSortingLayer();
        m_effect.SetActiveObject(true);
        ActiveTargetGameObejct(true);
        // Ends the timer of an earlier playing: with a duration of 1, a replay after 0.6 seconds
        // ends at 1.6, not at 1.
        Tweens.StopTagged(this);
        if (m_duration > 0)
            Tweens.Call(m_duration, Stop).Timed(TweenClock.Unscaled).Tagged(this);
    }

    /// <summary>For an effect that marks a state: it goes on if it plays already.</summary>
    public void PlayWhile(bool holds)
    {
        if (holds)
            Play();
        else
            Stop();
    }

    public IEnumerator PlayWithDelay(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Play();
    }

    public void Stop()
    {
        Tweens.StopTagged(this);
        if (m_effect.Exists())
        {
            if (m_autoDestroy)
            {
                m_effect.DestroyOwnObject();
            }
            else
            {
                ActiveTargetGameObejct(false);
                m_effect.SetActiveObject(false);
            }
        }
        // Also cancels a delayed start that still waits, so a Stop during m_delay keeps the effect
        // from appearing.
        StopRoutines();
    }

    /// <summary>Plays a new effect whatever plays.</summary>
    public void ForcePlay()
    {
        Stop();
        // Without this, Play would reuse a copy that Stop had only hidden.
        m_effect = null;
        Play();
    }

    public void UpdateSortingLayer()
    {
        // The var pattern matches null too, so frame is set whenever this last test is reached,
        // and Exists alone decides.
        if (!m_sortLayer || !m_effect.Exists() || Owner.GetAbove<UIFrame>() is var frame && !frame.Exists())
            return;

        var canvas = m_effect.Owner.Get<Canvas>();
        if (!canvas.Exists())
            canvas = m_effect.Owner.Add<Canvas>();
        // A sub-layer set on the frame takes precedence over its main layer.
        canvas.Layer = SortingLayers.Names[frame.subLayer != UIFrame.SubLayer.NONE
            ? UtilCode.UI.SubLayerToSortingOrder(frame.subLayer)
            : UtilCode.UI.LayerToSortingOrder(frame.uiLayer)];
    }

    public void ActiveTargetGameObejct(bool active)
    {
        foreach (var target in m_TargetGameObejct)
        {
            if (target.Exists())
                target.Active = active;
        }
    }

    protected override void WhenCreated()
    {
        if (m_name.Length > 0)
            Load();
    }

    protected override void WhenEnabled()
    {
        if (playType != PlayType.OnEnable)
            return;

        if (m_delay != 0)
            StartRoutine(PlayWithDelay(m_delay));
        else
            Play();
    }
}
