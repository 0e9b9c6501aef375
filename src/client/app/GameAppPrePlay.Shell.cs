/*
 * Gives the prologue fixed answers in place of a running game: the numbers equal the starting
 * values in GameApp but are copies, to be changed in both places, and callers must expect null for
 * the screen parts.
 */
using Engine;

public partial class GameAppPrePlay
{
    public float CameraShakePower => 1;

    public float DashSpeedFrom => 10;

    public float DashSpeedTo => 30;

    public float DashSpeedDuration => 0.15f;

    public Ease DashSpeedEase => Ease.InQuad;

    public float DashMaxTime => 2;

    public int ManualTargetReleaseDistance => 50;

    public DirectionPadTouchArea? UIPadTouchArea => null;

    public UI_PlayActionButtons? UIPlayActionButtons => null;

    public float AIUpdateTime => 1;

    public AudioKey ButtonClickAudioKey => new("UI#Button#Click");

    public void GameEnding() { }

    public UI_CinemaMask? GetCinemaMask() => null;

    public UI_BossIntro? GetBossIntro() => null;

    public Box CanvasTransform => UIManager.instance.canvas2DNode;
}
