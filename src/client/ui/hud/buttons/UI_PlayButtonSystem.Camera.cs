/*
 * Lets the player step through the view modes and viewpoint modes of the camera and names the
 * choice in a short notice. The view mode is written to Configuration, and OnChangeCamType shows
 * its name and icon; the viewpoint mode is set on the CameraController and announced at once. Both
 * kinds share one label and one routine, so a new notice replaces the one before.
 */
using System.Collections;
using Engine;
using ViewModes = CameraController.ViewModes;
using ViewPointModes = CameraController.ViewPointModes;

namespace Brask.UI;

public sealed partial class UI_PlayButtonSystem
{
    /// <summary>
    /// Its count is also the modulus in OnClick_ChangeCamType, so a view mode without a name here
    /// would shorten the cycle.
    /// </summary>
    private static readonly Dictionary<ViewModes, TextEnum> m_CameraViewTypeMessage = new()
    {
        [ViewModes.Near] = TextEnum.UI_PLAYBUTTONSYSTEM_AUTO,
        [ViewModes.Fixed] = TextEnum.UI_PLAYBUTTONSYSTEM_MANUAL,
        [ViewModes.Free] = TextEnum.UI_PLAYBUTTONSYSTEM_QUATERVIEW,
    };

    private static readonly Dictionary<ViewPointModes, TextEnum> ViewPointNames = new()
    {
        [ViewPointModes.Off] = TextEnum.ViewPointOff,
        [ViewPointModes.Back] = TextEnum.ViewPointAttack,
        [ViewPointModes.Skill] = TextEnum.ViewPointSkill,
    };

    /// <summary>
    /// The notice now running, kept so that the next one can stop it.
    /// </summary>
    private Routine? m_cameraNotice;

    public SceneObject m_CamButtonContainer;

    /// <summary>Names what the player has just chosen for the camera. Its own clip fades it out again.</summary>
    public SceneObject m_CameraTypeChangeAlaram;
    public Label m_CameraTypeText;

    /// <summary>In the order of the view modes.</summary>
    public Image[] m_CameraTypeIcons = [];
    public float m_CameraTypeChangeStartDelay = 0.2f;
    public float m_CameraTypeChangeWaitDelay = 0.9f;

    public SceneObject CamButtonContainer => m_CamButtonContainer;

    /// <summary>
    /// Counts from the controller's mode but stores the result in Configuration. With three names,
    /// value 1 leads to 2, and 2 wraps to 0. It shows no notice itself.
    /// </summary>
    public void OnClick_ChangeCamType() =>
        Configuration.CameraViewMode = (ViewModes)(((int)CameraController.instance.ViewMode + 1) % m_CameraViewTypeMessage.Count);

    public void OnClick_AllowShowCharacterBack()
    {
        // The cycle is Back, Skill, Off and Back again. The mode is the value just assigned, not
        // one read back from the controller.
        var mode = CameraController.instance.ViewPointMode = CameraController.instance.ViewPointMode switch
        {
            ViewPointModes.Back => ViewPointModes.Skill,
            ViewPointModes.Skill => ViewPointModes.Off,
            _ => ViewPointModes.Back,
        };
        ShowCameraNotice(ViewPointNames[mode].Text(), m_CameraTypeChangeStartDelay, m_CameraTypeChangeWaitDelay);
    }

    public void OnChangeCamType() => ShowCameraType(m_CameraTypeChangeStartDelay, m_CameraTypeChangeWaitDelay);

    public void OnChangeCamTypeViewMode()
    {
        // The index of an icon is the number of its view mode, so at most one stays enabled.
        for (var i = 0; i < m_CameraTypeIcons.Length; i++)
            m_CameraTypeIcons[i].Enabled = i == (int)Configuration.CameraViewMode;
    }

    private void ShowCameraType(float startDelay, float waitDelay)
    {
        // A mode without a name gives a blank text instead of an exception.
        ShowCameraNotice(m_CameraViewTypeMessage.TryGetValue(Configuration.CameraViewMode, out var name) ? name.Text() : "", startDelay, waitDelay);
        OnChangeCamTypeViewMode();
    }

    private void ShowCameraNotice(string text, float startDelay, float waitDelay)
    {
        m_CameraTypeText.Text = text;
        StopRoutine(m_cameraNotice);
        m_cameraNotice = StartRoutine(CO_OnChangeCamType(startDelay, waitDelay));
    }

    private IEnumerator CO_OnChangeCamType(float startDelay, float waitDelay)
    {
        m_CameraTypeChangeAlaram.Reactivate();
        // Inactive graphics are included, so one switched on later does not appear untinted. By
        // default they go from clear to white in 0.2 seconds; the routine ends after 0.9, counted
        // from the same start, as the fade is not waited for.
        foreach (var graphic in m_CameraTypeChangeAlaram.GetAllBelow<Graphic>(inactiveToo: true))
        {
            graphic.Tint = Color.White.WithAlpha(0);
            graphic.FadeTint(Color.White, startDelay);
        }
        yield return Wait.Seconds(waitDelay);
    }
}
