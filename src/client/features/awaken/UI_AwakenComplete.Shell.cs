/*
 * Supplies a coroutine that ends at its first step, so a caller waiting on it carries on without
 * delay.
 */
using System.Collections;

public partial class UI_AwakenComplete : UIBase
{
    public IEnumerator Co_AwakenComplete(UIPage_AwakenCharacter_Preview pageAwakeCharPreview, int prevCharacterIndex, int nextCharacterIndex)
    {
        yield break;
    }
}
