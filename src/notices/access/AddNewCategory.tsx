import { useState } from 'react';
import { Button, ProgressDialog, ResultDialog, Screen } from '@/components';
import { goBack } from '@/navigation';
import { NewCategoryFields, useNewCategory } from '../newCategory';

export default function AddNewCategory() {
  const [added, setAdded] = useState<string>();
  const category = useNewCategory({ done: (_, message) => setAdded(message) });
  return (
    <Screen footer={<Button full label="Add Category" onPress={category.add} />}>
      <NewCategoryFields {...category} />
      <ProgressDialog open={category.running} text="Saving..." />
      <ResultDialog open={added !== undefined} text={added} onClose={() => void goBack()} />
    </Screen>
  );
}
