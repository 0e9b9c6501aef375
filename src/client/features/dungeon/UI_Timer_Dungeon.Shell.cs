/*
 * Receives the dungeon time as whole elapsed seconds, which cannot be negative.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_Timer_Dungeon : UIBase
{
    public void SetDungeonTime(uint elapsedSec) { }
}
