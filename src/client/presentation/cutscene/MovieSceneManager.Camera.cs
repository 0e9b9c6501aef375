using System.Collections;
using System.Numerics;
using Engine;

// Camera moves for skills and travel; none of them enters cut-scene mode.
public sealed partial class MovieSceneManager
{
    private Routine? settingCoroutine, zoom, cameraSpin;

    /// <summary>Holds another view mode for some seconds.</summary>
    public void CameraViewMode(CameraController.ViewModes mode, float length, bool smooth)
    {
        StopRoutine(settingCoroutine);
        if (Rig.Exists())
            settingCoroutine = StartRoutine(CoCameraViewMode(mode, length, smooth));
    }

    public void RestoreViewMode(bool smooth)
    {
        if (settingCoroutine is null || !Rig.Exists())
            return;

        StopRoutine(settingCoroutine);
        Rig.SetViewModeLock(false);
        Configuration.UpdateCameraViewMode();
        Rig.UpdateViewMode();
        if (!smooth)
            Rig.ResetCameraToBackward(false);
    }

    /// <summary>Pulls the camera back by a distance, holds it there and brings it in again.</summary>
    public void CameraZoom(float distance, float zoomStartTime, float zoomDelayTime, float zoomEndTime, Ease startEaseType, Ease endEaseType)
    {
        StopRoutine(zoom);
        if (!Rig.Exists() || Rig.m_tweenMoveController is var holder && !holder.Exists())
            return;

        // What is left of an earlier zoom would pull against this one, or leave the camera where it is.
        Tweens.StopOn(holder);
        if (Rig.LockAnimation)
            holder.LocalPosition = Vector3.Zero;
        else
            zoom = StartRoutine(Zoom(holder));

        IEnumerator Zoom(SceneObject holder)
        {
            holder.MoveLocalTo(new(0, 0, -distance), zoomStartTime).Eased(startEaseType);
            yield return Wait.Seconds(zoomStartTime + zoomDelayTime);
            if (holder.Exists())
                holder.MoveLocalTo(Vector3.Zero, zoomEndTime).Eased(endEaseType);
        }
    }

    /// <param name="speed">Degrees a second.</param>
    public void PlayCameraSpinY(float speed)
    {
        StopCameraSpinY();
        cameraSpin = StartRoutine(CoCameraSpinY(speed));
    }

    public void StopCameraSpinY() => StopRoutine(cameraSpin);

    private static IEnumerator CoCameraSpinY(float speed)
    {
        while (Rig.Exists())
        {
            Rig.API_RotateAroundY(Clock.Delta * speed);
            yield return null;
        }
    }

    private IEnumerator CoCameraViewMode(CameraController.ViewModes mode, float length, bool smooth)
    {
        // An earlier change may still hold the lock.
        Rig.SetViewModeLock(false);
        Rig.SetViewMode(mode);
        Rig.SetViewModeLock(true);
        if (!smooth)
            Rig.ResetCameraToBackward(false);
        yield return Wait.Seconds(length);
        RestoreViewMode(smooth);
    }
}
