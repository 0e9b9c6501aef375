/// <summary>Takes the player's commands for his character, unless they are locked.</summary>
public partial class InputManager : SingletonBehaviour<InputManager>
{
    public void Lock() => Enabled = false;

    public void Unlock() => Enabled = true;
}
