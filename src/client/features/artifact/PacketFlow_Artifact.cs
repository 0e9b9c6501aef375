/// <summary>Tries to raise a slot of an artifact. A failed attempt costs as much, and is a reply as good as any.</summary>
public static class PacketFlow_Artifact
{
    /// <summary>
    /// Takes a lock on this kind of request, which the reply's handler releases.
    /// ArtifactManager.EnchantArtifact checks the conditions before it calls this.
    /// </summary>
    public static void Send_CS_CharacterArtifactEnchant(int index, int slot) =>
        PacketFlow.LockAndSend(new CS_CharacterArtifactEnchant { artifactIndex = index, slotIndex = slot });

    public static void Recv_SC_CharacterArtifactEnchant(SC_CharacterArtifactEnchant packet)
    {
        // Released before the result is looked at, so that a refused attempt does not leave the
        // request locked.
        PacketLock<CS_CharacterArtifactEnchant>.Unlock();
        if (packet.result is not (E_RESULT.SUCCESSED or E_RESULT.FAILED_ARTIFACT_ENCHANT))
        {
            UI_BMessageBox.Show(packet.result switch
            {
                E_RESULT.FAILED_ALREADY_ARTIFACT_MAX_ENCHANT_LEVEL => TextEnum.ARTIFACT_FAILED_MESSAGE_1,
                E_RESULT.FAILED_NOT_EXIST_ARTIFACT_INFO => TextEnum.ARTIFACT_FAILED_MESSAGE_0,
                _ => TextEnum.PACKETFLOW_ARTIFACT_ERROR,
            });
            return;
        }

        // Material and currency are set to the remaining amounts the reply gives, not reduced by a
        // cost. Both come before the manager is told, so whoever hears OnArtifactEnchant already
        // reads the new amounts.
        UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory().UpdateItemStackCount(packet.requiredItemSerial, (ushort)packet.remainItemAmount);
        UserDataStorage.AccountInfo.Value.UpdateCurrency(new CurrencyUpdateInfo(UpdateMethodTypes.Set, packet.costType, packet.remainCost));
        ArtifactManager.instance.OnArtifactEnchanted(packet.result == E_RESULT.SUCCESSED, packet.artifactIndex, packet.slotIndex, packet.resultEnchantLevel);
    }
}
