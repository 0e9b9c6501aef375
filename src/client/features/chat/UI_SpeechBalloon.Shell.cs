/*
 * Gives the speech balloon a Pop whose empty body changes nothing.
 */
using Engine;

public partial class UI_SpeechBalloon : Component
{
    public void Pop() { }
}
