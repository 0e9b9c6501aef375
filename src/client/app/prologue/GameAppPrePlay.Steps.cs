using System.Collections;
using Brask.DataTypes;
using Engine;

// What the prologue does over several frames. A step that fails ends it, so that the player gets on to his game.
public sealed partial class GameAppPrePlay
{
    private Routine? m_closing;

    /// <summary>Ends the prologue if the step fails.</summary>
    public bool Try(Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception exception)
        {
            CrashReporter.instance.LogException(exception);
            GiveUp();
            return false;
        }
    }

    /// <summary>Runs steps of which each may <see cref="Try">fail</see>.</summary>
    private void Run(IEnumerator steps) => StartRoutine(Guarded(steps));

    private IEnumerator Guarded(IEnumerator steps)
    {
        var goesOn = true;
        while (Try(() => goesOn = steps.MoveNext()) && goesOn)
            yield return steps.Current;
    }

    /// <summary>The chosen realm speaks; then the player sees his controls.</summary>
    private IEnumerator CoTalk()
    {
        yield return Wait.Seconds(PollInterval);
        var isClosed = false;
        m_UIEventSay.StartSpeech(Chosen.EventSay);
        m_UIEventSay.OnCloseEvent.Add(OnClosed);
        m_UIEventSay.Open();
        while (!isClosed)
            yield return Wait.Seconds(PollInterval);

        void OnClosed()
        {
            m_UIEventSay.OnCloseEvent.Remove(OnClosed);
            isClosed = IsShowControllInfoPopup = true;
            m_UIControllInfoPopup.Active = true;
            After(ControlsDelay, () => InputManager.instance.RegisterKeyboardInputListener(this));
        }
    }

    private IEnumerator CoClose()
    {
        Tell(OnStartPrePlayClear);
        if (InputManager.instance is var input && input.Exists())
            input.Lock();
        yield return null;
        yield return Scenes.Load(ClientLoading.TransitionScene);
        try
        {
            Clear();
        }
        catch (Exception exception)
        {
            CrashReporter.instance.LogException(exception);
        }
        finally
        {
            var listeners = OnEndPrePlayClear;
            Owner.Root.DestroyNow();
            IsPrePlay = false;
            PrologueContent.Close();
            Tell(listeners);
        }
    }

    private static void Tell(Action? listeners) => listeners?.Invoke();

    private void HideUserLayer(bool hide) => m_UserUILayer.Place = m_UserUILayer.Place with { Y = hide ? HiddenHeight : 0 };
}
